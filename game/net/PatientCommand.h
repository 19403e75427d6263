#pragma once

#include "game/net/CommandBase.h"

/// A command that carries what the player has to say to others. It still waits for its line when he has looked at another app
/// meanwhile.
class PatientCommand : public CommandBase {
protected:
    using CommandBase::CommandBase;
};
