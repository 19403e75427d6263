/*
 * Checks a feature's level and, when it isn't reached, flies a warning with the needed level put
 * into the refusal's text.
 */
#include "game/ui/hints/LevelCheck.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/ui/hints/Hints.h"

bool tellIfLevelIsTooLow(const std::string& feature, std::string_view refusal) {
    if (hasLevelFor(feature)) return false;
    CCCommonUtils::flyWarning(textFor(refusal, std::to_string(levelNeededFor(feature))));
    return true;
}
