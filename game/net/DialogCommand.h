#pragma once

#include "game/net/CommandBase.h"

/// A command of which the player reads in a dialog why it was refused.
class DialogCommand : public CommandBase {
protected:
    explicit DialogCommand(std::string_view name, CheckType type = CheckType::AlwaysSend, engine::Dictionary* checkDict = nullptr)
        : CommandBase(name, type, checkDict) {
        setRefusalNotice(RefusalNotice::Dialog);
    }
};
