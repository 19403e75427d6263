#pragma once

#include "engine/base/Geometry.h"
#include "game/world/model/WorldCityInfo.h"

#include <optional>
#include <string>

/// A building of the alliance for which the player is to choose a place.
struct TerritoryPlacement {
    WorldCityType kind = WorldCityType::AllianceFortress;
    std::string uid;  // of a fortress or a tower
    int index = -1;
    WorldResourceTypeLord resource = WorldResourceTypeLord::Wood;  // of a super mine
    std::string flag;                                              // of a banner
};

/// What one screen leaves for the world map, or for the screen that comes after it. Tiles are named by their index, -1 is none.
struct WorldErrands {
    // What the map does when it has fetched its tiles
    int openTileIndex = -1;       // opens this tile's menu
    int searchTargetIndex = -1;   // marks it
    int freshResourceIndex = -1;  // lets sparks fly there
    std::string troopInfoUuid;    // opens this march's menu
    std::optional<TerritoryPlacement> placement;
    int itemToPlace = 0;  // lets the player choose a place for this item

    bool forgetsFirstVisit = false;  // the player's next visit to the map counts as his first
    engine::Vec2 guidePoint;         // the tile that the tutorial points at
    int openSearchType = -1;         // the kind that the search opens with, counted from 1
};
