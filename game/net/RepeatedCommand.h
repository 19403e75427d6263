#pragma once

#include "game/net/SelectiveCommand.h"

/// A command that its sender repeats until it is answered. As long as no answer comes there is nothing new to learn of the game
/// state, so its time-out raises no doubt: what the server may have done meanwhile is asked for with the answer.
class RepeatedCommand : public SelectiveCommand {
protected:
    using SelectiveCommand::SelectiveCommand;
};
