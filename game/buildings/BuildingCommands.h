#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// How work on a building is paid for.
enum class GoldMode : int {
    None = 0,    // with resources
    All = 1,     // with gold: the work is done at once
    Missing = 2  // with resources, and with gold what they lack
};
constexpr GoldMode goldModeOf(int64_t gold, bool payNow) {
    return payNow ? GoldMode::All : gold > 0 ? GoldMode::Missing : GoldMode::None;
}

/// Asks for all of the player's buildings.
class FunBuildAllCommand : public CommandBase, public Query {
public:
    FunBuildAllCommand() : CommandBase("build.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Constructs a building at a place of the city, or on a tile of the world map when `pointId` is above 0.
class FunBuildCreate : public DialogCommand {
public:
    FunBuildCreate(int itemId, int pos, int pointId, GoldMode mode)
        : FunBuildCreate("build.create", itemId, pos, pointId, mode) {}

protected:
    FunBuildCreate(std::string_view name, int itemId, int pos, int pointId, GoldMode mode);
    void handleSuccess(engine::Dictionary* params) override;

    GoldMode m_goldMode;
};

/// Constructs a building where the dragons live.
class DragonBuildCreate : public FunBuildCreate {
public:
    DragonBuildCreate(int itemId, int pos, GoldMode mode) : FunBuildCreate("d.build.create", itemId, pos, 0, mode) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// What all requests about a building that stands have in common.
class FunBuildCommand : public DialogCommand {
protected:
    FunBuildCommand(std::string_view name, const std::string& uuid, GoldMode mode = GoldMode::None, int upStar = 0);

    std::string m_uuid;
    GoldMode m_goldMode;
};

class BuildUpgradeCommand : public FunBuildCommand {
public:
    BuildUpgradeCommand(const std::string& uuid, GoldMode mode, int upStar)
        : FunBuildCommand("build.upgrade", uuid, mode, upStar) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class BuildDestroyCommand : public FunBuildCommand {
public:
    explicit BuildDestroyCommand(const std::string& uuid) : FunBuildCommand("build.destroy", uuid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Speeds up the work on a building without naming its queue.
class BuildSpeedUpCommand : public FunBuildCommand {
public:
    explicit BuildSpeedUpCommand(const std::string& uuid) : FunBuildCommand("build.ccd", uuid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Fetches what a building has yielded.
class BuildCollectCommand : public FunBuildCommand {
public:
    explicit BuildCollectCommand(const std::string& uuid) : FunBuildCommand("build.collect", uuid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class DragonBuildUpgradeCommand : public FunBuildCommand {
public:
    DragonBuildUpgradeCommand(const std::string& uuid, GoldMode mode) : FunBuildCommand("d.build.upgrade", uuid, mode) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class DragonBuildDestroyCommand : public BuildDestroyCommand {
public:
    using BuildDestroyCommand::BuildDestroyCommand;

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Fetches the dragons' food, or their gold.
class DragonCollectCommand : public FunBuildCommand {
public:
    DragonCollectCommand(const std::string& uuid, bool isGold)
        : FunBuildCommand(isGold ? "dGold.collect" : "dFood.collect", uuid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Lets two buildings change places, or moves one to an empty place.
class FunBuildMove : public DialogCommand {
public:
    FunBuildMove(int pos1, int pos2, int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Lets a village yield another resource.
class FunChangeResCommand : public BannerCommand {
public:
    FunChangeResCommand(const std::string& uuid, int resource);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Opens ground for building.
class TileOpenCommand : public DialogCommand {
public:
    TileOpenCommand(int pos, bool withGold);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Plants food for the dragons.
class PlantDragonFood : public CommandBase {
public:
    PlantDragonFood(const std::string& uuid, int food);
};

/// Boosts what a building yields: with an item, or with an artifact that a village is given.
class BuildingAddOutPutCommand : public BannerCommand {
public:
    BuildingAddOutPutCommand(const std::string& uuid, int buildKey, const std::string& goods, const std::string& itemId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    int m_buildKey;
};

/// Shows a producer as boosted, and returns the command that orders it: with an item, which leaves the bag, or for gold.
BuildingAddOutPutCommand* startBoost(int buildKey, int itemId = 0);
