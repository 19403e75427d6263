#pragma once

#include "game/net/CommandBase.h"
#include "game/net/Query.h"

/// Asks which packs of pictures and sounds there are.
class DRConfigCommand : public CommandBase, public Query {
public:
    DRConfigCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
