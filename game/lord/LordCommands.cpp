#include "game/lord/LordCommands.h"

#include "game/app/NotBuilt.h"

void UserLevelCommand::handleReply(engine::Dictionary* params) {
    notBuilt("take over what the lord's new level has changed");
    CommandBase::handleReply(params);
}
