#pragma once

#include "game/net/CommandBase.h"

/// Sends a new command, for requests that say whether they went out: `return sent(new ToolQueueAddCommand(num));`
inline bool sent(CommandBase* command) {
    command->sendAndRelease();
    return true;
}
