#pragma once

#include "engine/base/Geometry.h"
#include "game/events/model/TrialState.h"

#include <optional>

/// The trial's board is four tiles by four, numbered from 1 in reading order.
namespace TrialRules {

inline constexpr int side = 4, tileCount = side * side;
enum Element : int { Plain, Lightning, Fire };
/// Tiles in the order in which the player has drawn through them.
using Chain = std::vector<int>;

/// Whether there are attacks left and no chest is in the way.
bool canAttack();

/// Column and row.
engine::Vec2 gridPos(int tile);
Element elementOf(int tile);
/// Whether two tiles touch, if only by a corner, and are of one element.
bool isLegalNeighbor(int tile, int other);
bool isIdsValid(const Chain& chain);
/// The first move that there is.
std::optional<std::pair<int, int>> getTwoLegalNeighbor();

/// The damage that each tile of a chain does, and that of all together.
int getOneAtkHarm(const Chain& chain, bool isStrong);
int getTotalAtkHarm(const Chain& chain, bool isStrong);

/// How many trophies of each tier so many beaten monsters bring, up to the last tier reached. The rules must name the tiers.
std::vector<int> trophiesFor(int killed);

}  // namespace TrialRules
