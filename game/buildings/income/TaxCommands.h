#pragma once

#include "game/net/DialogCommand.h"

/// Asks what taxes the city has ready.
class WorldImposeQueryCommand : public CommandBase {
public:
    WorldImposeQueryCommand() : CommandBase("world.impose.query") {}
};

/// Collects the taxes; for gold when the free collections are used up.
class WorldImposeCommand : public DialogCommand {
public:
    explicit WorldImposeCommand(int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_gold;
};
