#pragma once

#include "game/net/PatientCommand.h"

/// A command that no server has to answer: its sender hears of success as soon as it has gone out over a line that stands,
/// however long it waits for one.
class OneWayCommand : public PatientCommand {
protected:
    using PatientCommand::PatientCommand;
};
