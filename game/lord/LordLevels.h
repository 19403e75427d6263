#pragma once

#include "game/base/LocalController.h"

/// What the data table says of the lord's levels.
namespace LordLevels {

/// The row of a level: "exp" to the next one, "power", and the gift in "level_item" and "level_num". Empty for a level that there
/// is not. For a castle of that level the row has what a player may keep in his alliance's warehouse: "storage" a day, "content"
/// in all.
inline const engine::Dictionary& rowOf(int level) {
    constexpr int64_t beforeFirst = 100100;
    return *rowFor(std::to_string(beforeFirst + level));
}

/// The lord has so many skill points, and as many talent points.
inline int pointsAt(int level) { return rowOf(level).integer("endowment"); }

}  // namespace LordLevels
