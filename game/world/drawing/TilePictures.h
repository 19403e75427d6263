#pragma once

#include "engine/base/Geometry.h"

#include <string>
#include <vector>

struct WorldCityInfo;
enum class WorldCityType : int;
enum class WorldResourceTypeLord : int;

// The names of the pictures that stand for what is on a tile.

/// One picture of a quarter of a large building, and how far from the lower left corner of the quarter's tile it lies.
struct CityPicture {
    std::string pic;
    engine::Vec2 offset;
};

/// The picture that lies on the ground.
std::string getSpriteName(const WorldCityInfo& tile);
/// A field, a mine or another place where a `Resource` is gathered.
std::string resourcePicture(int resourceType);
/// An arrow tower or a banner. It is a ruin until it has been built.
const char* towerPicture(WorldCityType kind, int state);
/// The row of the data table that tells the looks of an alliance's building.
int getPicIdByCityInfo(const WorldCityInfo& tile);
/// Lists a city's pictures on one of its tiles. `part` counts from 0, the main tile. Without a skin (-1) the looks are those of a
/// castle.
std::vector<CityPicture> getCityPicArr(int part, int level, bool isKing, int skin);
std::vector<CityPicture> getCityPicArr(const WorldCityInfo& tile, int level, int skin);
/// What a super mine is called.
std::string getResNameByType(WorldResourceTypeLord type);
