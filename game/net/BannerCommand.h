#pragma once

#include "game/net/CommandBase.h"

/// A command of which the player reads on a banner why it was refused.
class BannerCommand : public CommandBase {
protected:
    explicit BannerCommand(std::string_view name, CheckType type = CheckType::AlwaysSend, engine::Dictionary* checkDict = nullptr)
        : CommandBase(name, type, checkDict) {
        setRefusalNotice(RefusalNotice::Banner);
    }
};
