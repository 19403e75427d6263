#pragma once

#include "game/net/CommandBase.h"

/// Asks how far the player's research is, for screens of the academy.
class ScienceDataInitCommand_2 : public CommandBase {
public:
    ScienceDataInitCommand_2() : CommandBase("science.data.init", CheckType::SameName) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
