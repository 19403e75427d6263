#pragma once

#include "engine/base/Geometry.h"

#include <vector>

struct WorldCityInfo;

/// Where things may be put on the world map, as far as its tiles tell. The server has the last word.
namespace PlacementRules {

using Rule = bool (*)(const WorldCityInfo& tile);

/// Whether cities, villages and items may stand on a tile: open land that no other alliance claims, away from the throne.
bool maySettle(const WorldCityInfo& tile);
bool maySettleOnOwnGround(const WorldCityInfo& tile);
bool mayHoldFortress(const WorldCityInfo& tile);
bool mayHoldTower(const WorldCityInfo& tile);
/// A super mine or the warehouse.
bool mayHoldStore(const WorldCityInfo& tile);
/// Whether a banner may stand on a tile: land that nobody claims, from which its ground would touch the alliance's.
bool mayHoldBanner(const WorldCityInfo& tile);

/// Whether the player's castle is young. Young castles keep away from the middle of their kingdom, and only they may leave it.
bool isCastleYoung();

struct Verdict {
    engine::Vec2 tile;
    bool isGood = false;
};

/// Judges the tiles that a thing of one or of two by two tiles would cover, its main tile first. Those that have not been
/// fetched are bad, and so are all of a thing that would stand only partly on the ground around the throne.
std::vector<Verdict> judge(engine::Vec2 mainTile, int side, Rule rule);

}  // namespace PlacementRules
