#pragma once

#include "game/world/drawing/BatchTagType.h"

#include <string>

class WorldMapView;
struct WorldCityInfo;
namespace engine {
class Node;
}

/// Whether a monster is one of those that a whole alliance fights.
bool isAllianceMonster(const std::string& id);

/// The figure of the monster on a tile: standing, fighting, or fighting to its death, as `role` says. After a fight it has its
/// tile drawn anew.
engine::Node* makeFieldMonster(WorldMapView& view, const WorldCityInfo& tile, BatchTagType role);
