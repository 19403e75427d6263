#pragma once

#include "game/net/CommandBase.h"

/// Asks which packs of pictures and sounds there are.
class DRConfigCommand : public CommandBase {
public:
    DRConfigCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
