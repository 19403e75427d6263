#include "game/buildings/status/CityFireCommands.h"

#include "game/base/LocalController.h"
#include "game/base/text/RefusalText.h"
#include "game/models/State.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

void AddDefenseCommand::handleRefusal(Dictionary* params) { CCCommonUtils::flyWarning(refusalText(params->text("errorCode"))); }

void BuyCityDefCommand::handleSuccess(Dictionary* params) { player().readGold(params, "remainGold"); }
