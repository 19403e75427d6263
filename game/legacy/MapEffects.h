#pragma once

#include "engine/scene/Node.h"

/// Effects that the old city and the dragon village both show on their maps.
namespace MapEffects {

/// The turning beam of the watchtower.
void addWatchGlow(engine::Node& map, int z);
/// Throws a spinning coin, log or ingot (`what`: 1, 2, 3) out of a building of that height, from where it flies off the map.
void throwPiece(engine::Node& layer, engine::Vec2 from, float height, int what, int direction);

}  // namespace MapEffects
