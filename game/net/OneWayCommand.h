#pragma once

#include "game/net/CommandBase.h"

/// A command that no server has to answer: its sender hears of success as soon as it has gone out over a line that stands.
class OneWayCommand : public CommandBase {
protected:
    using CommandBase::CommandBase;
};
