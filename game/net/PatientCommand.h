#pragma once

#include "game/net/CommandBase.h"

/// A command that carries what the player has to say to others. It does not grow old while it waits for a line: it still goes out
/// when he has looked at another app meanwhile.
class PatientCommand : public CommandBase {
protected:
    using CommandBase::CommandBase;
};
