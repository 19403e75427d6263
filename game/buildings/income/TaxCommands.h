#pragma once

#include "game/net/CommandBase.h"

/// Asks what taxes the city has ready.
class WorldImposeQueryCommand : public CommandBase {
public:
    WorldImposeQueryCommand() : CommandBase("world.impose.query") {}
};

/// Collects the taxes; for gold when the free collections are used up.
class WorldImposeCommand : public CommandBase {
public:
    explicit WorldImposeCommand(int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_gold;
};
