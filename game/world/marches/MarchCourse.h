#pragma once

#include "game/world/model/MarchInfo.h"

/// How a march is to be seen on the map, and what it does when it arrives. All places are in the map's view.
namespace MarchCourse {

/// The line from the middle of where a march started to the middle of its target.
MarchInfo::Line lineOf(const MarchInfo& march);
/// The part of its line that a march walks: an attack ends at its target's edge.
MarchInfo::Line wayOf(const MarchInfo& march);
bool comesToFight(const MarchInfo& march);
/// The tile that a march fights for, also once it has turned back.
int battleTileOf(const MarchInfo& march);
engine::Vec2 battlePlaceOf(const MarchInfo& march);
/// Where the arrows of those whom a march attacks start from.
engine::Vec2 defendersPlaceOf(const MarchInfo& march);

engine::Color3 lineColourOf(const MarchInfo& march);
/// How fast the footprints of a march's line walk: faster once it has been sped up.
float lineSpeedOf(const MarchInfo& march);

/// Lets an attack that has reached its target fight and turn back without waiting for the server. False for other marches.
bool turnAtTarget(MarchInfo& march, double now);
/// Lets black knights be seen for some seconds more once they have fought: they have no home. Does nothing to other marches.
void letKnightsVanish(MarchInfo& march, double now);

}  // namespace MarchCourse
