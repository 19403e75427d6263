#pragma once

#include "game/world/drawing/BatchTagType.h"

class WorldMapView;
struct WorldCityInfo;
namespace engine {
class Node;
}

/// The figure of the monster on a tile: standing, fighting, or fighting to its death, as `role` says. After a fight it has its
/// tile drawn anew.
engine::Node* makeFieldMonster(WorldMapView& view, const WorldCityInfo& tile, BatchTagType role);
