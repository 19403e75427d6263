/*
 * Links the player's marked tiles with the server: one command reads the list, the other two add
 * or remove a single tile. Those two change the game's own list in handleSuccess, so a refusal
 * leaves it as it was.
 */
#pragma once

#include "game/net/Query.h"
#include "game/world/commands/TileCommand.h"

/// Asks which tiles the player has marked.
class WorldGetFavoriteCommand : public CommandBase, public Query {
public:
    WorldGetFavoriteCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Marks a tile.
class WorldAddFavoriteCommand : public TileCommand {
public:
    WorldAddFavoriteCommand(const std::string& name, int point, int type, int server);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Forgets a marked tile.
class WorldDelFavoriteCommand : public TileCommand {
public:
    WorldDelFavoriteCommand(int point, int server);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
