#include "game/login/InitCommand.h"

#include "game/app/NotBuilt.h"

void InitCommand::handleReply(engine::Dictionary*) { notBuilt("apply the log-in data of a reply"); }
