#include "game/lord/LordCommands.h"

#include "game/common/Hints.h"

void UserFallUpdate::handleReply(engine::Dictionary* params) {
    if (params->has("errorCode")) CCCommonUtils::flyText(params->text("errorCode"), false);
}
