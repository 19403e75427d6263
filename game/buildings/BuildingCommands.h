#pragma once

#include "game/net/CommandBase.h"

/// How work on a building is paid for.
enum class GoldMode : int {
    None = 0,    // with resources
    All = 1,     // with gold: the work is done at once
    Missing = 2  // with resources, and with gold what they lack
};

/// Asks for all of the player's buildings.
class FunBuildAllCommand : public CommandBase {
public:
    FunBuildAllCommand() : CommandBase("build.info") {}

protected:
    void handleReply(engine::Dictionary* params) override;
};

/// Constructs a building at a place of the city, or on a tile of the world map when `pointId` is above 0: "build.create", and
/// "d.build.create" where the dragons live.
class FunBuildCreate : public CommandBase {
public:
    FunBuildCreate(int itemId, int pos, std::string_view name, int pointId, GoldMode mode);

protected:
    void handleReply(engine::Dictionary* params) override;

private:
    GoldMode m_goldMode;
};

/// What is done to a building that stands: "build.upgrade", "build.collect", "build.destroy", and the like where the dragons live.
class FunBuildCommand : public CommandBase {
public:
    FunBuildCommand(const std::string& uuid, std::string_view name, GoldMode mode = GoldMode::None, int upStar = 0);

protected:
    void handleReply(engine::Dictionary* params) override;

private:
    std::string m_uuid;
    GoldMode m_goldMode;
};

/// Lets two buildings change places, or moves one to an empty place.
class FunBuildMove : public CommandBase {
public:
    FunBuildMove(int pos1, int pos2, int gold);

protected:
    void handleReply(engine::Dictionary* params) override;
};

/// Lets a village yield another resource.
class FunChangeResCommand : public CommandBase {
public:
    FunChangeResCommand(const std::string& uuid, int resource);

protected:
    void handleReply(engine::Dictionary* params) override;
};

/// Opens ground for building.
class TileOpenCommand : public CommandBase {
public:
    TileOpenCommand(int pos, bool withGold);

protected:
    void handleReply(engine::Dictionary* params) override;
};

/// Plants food for the dragons.
class PlantDragonFood : public CommandBase {
public:
    PlantDragonFood(const std::string& uuid, int food);

protected:
    void handleReply(engine::Dictionary* params) override;
};

/// Boosts what a building yields: with an item, or with an artifact that a village is given.
class BuildingAddOutPutCommand : public CommandBase {
public:
    BuildingAddOutPutCommand(const std::string& uuid, int buildKey, const std::string& goods, const std::string& itemId);

protected:
    void handleReply(engine::Dictionary* params) override;

private:
    int m_buildKey;
};
