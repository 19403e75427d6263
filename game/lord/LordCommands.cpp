#include "game/lord/LordCommands.h"

#include "game/app/NotBuilt.h"
#include "game/common/Hints.h"

void UserLevelCommand::handleReply(engine::Dictionary* params) {
    notBuilt("take over what the lord's new level has changed");
    CommandBase::handleReply(params);
}

void UserFallUpdate::handleReply(engine::Dictionary* params) {
    if (params->has("errorCode")) CCCommonUtils::flyText(params->text("errorCode"), false);
}
