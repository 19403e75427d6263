#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks what taxes the city has ready.
class WorldImposeQueryCommand : public DialogCommand, public Query {
public:
    WorldImposeQueryCommand() : DialogCommand("world.impose.query") {}
};

/// Collects the taxes; before their time for gold, or for the item that stands in for it.
class WorldImposeCommand : public DialogCommand {
public:
    explicit WorldImposeCommand(int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_gold;
};
