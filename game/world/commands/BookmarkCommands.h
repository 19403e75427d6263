#pragma once

#include "game/net/CommandBase.h"

/// Asks which tiles the player has marked.
class WorldGetFavoriteCommand : public CommandBase {
public:
    WorldGetFavoriteCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Marks a tile.
class WorldAddFavoriteCommand : public CommandBase {
public:
    WorldAddFavoriteCommand(const std::string& name, int point, int type, int server);

    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
