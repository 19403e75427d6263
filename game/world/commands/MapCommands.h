#pragma once

#include "engine/base/Geometry.h"
#include "game/net/BannerCommand.h"
#include "game/net/Query.h"
#include "game/net/SelectiveCommand.h"
#include "game/world/commands/TileCommand.h"

enum class FetchType : int {
    Reload = 0,       // an area anew: what is not in the answer is gone
    AroundPoint = 1,  // the view has moved
};

/// Fetches the tiles and marches around a tile, for the map's view. From the making of this command on, the world counts as being
/// fetched.
class WorldCommand : public SelectiveCommand, public Query {
public:
    WorldCommand(engine::Vec2 point, int64_t timeStamp, FetchType type, int serverId);

    int getServerId() const { return getData()->integer("serverId"); }
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    bool isAnswer(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// The player looks at the map no more.
class WorldLeaveCommand : public CommandBase {
public:
    WorldLeaveCommand() : CommandBase("world.leave") {}
};

/// Asks what a tile's menu shows. `News::tileDetailCame` tells everybody of a monster's health.
class WorldDetailCommand : public TileCommand, public Query {
public:
    WorldDetailCommand(int point, int serverId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Asks for the player's soldiers on a tile. The sender gets the "army".
class WorldMarchDetailCommand : public TileCommand, public Query {
public:
    explicit WorldMarchDetailCommand(int point) : TileCommand("world.user.army", point) {}

protected:
    bool isAnswer(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks what it takes to scout a tile.
class WorldScoutDetailCommand : public TileCommand, public Query {
public:
    explicit WorldScoutDetailCommand(int point) : TileCommand("world.scout.detail", point) {}
};

// Nothing in the game uses this class.
/// Buys one more attack on a tile for today.
class WorldBuyPVECommand : public TileCommand {
public:
    explicit WorldBuyPVECommand(int point) : TileCommand("world.pve.count.buy", point) {}
};

/// Has the server put a monster near the city for the tutorial.
class WorldFlushMonsterCommand : public SelectiveCommand {
public:
    WorldFlushMonsterCommand() : SelectiveCommand("world.flush.monster") {}

protected:
    bool isAnswer(const engine::Dictionary* params) const override { return params->has("flushPoint") || isRefusal(params); }
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Asks where the welfare towns are.
class WelfareCommand : public CommandBase, public Query {
public:
    WelfareCommand() : CommandBase("welfare.ls") {}
};

/// Asks what the player's fishermen have caught until now.
class WorldFishCommand : public CommandBase, public Query {
public:
    explicit WorldFishCommand(int type) : CommandBase("world.fish") { putParam("type", type); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Fights a stage of the campaign. `soldiers` says how many by type, and may be null.
class CarbonCommand : public BannerCommand {
public:
    CarbonCommand(int taskId, engine::Dictionary* soldiers);
};
