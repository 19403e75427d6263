#pragma once

#include "game/net/CommandBase.h"

/// Helps all allies who have asked for it.
class AllianceHelpAllCommand : public CommandBase {
public:
    AllianceHelpAllCommand() : CommandBase("al.helpall") { setRefusalNotice(RefusalNotice::Banner); }
};
