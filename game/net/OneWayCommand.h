#pragma once

#include "game/net/CommandBase.h"

/// A command that no server has to answer: once it is sent, nobody waits for a reply or hears how it has ended.
class OneWayCommand : public CommandBase {
protected:
    using CommandBase::CommandBase;
};
