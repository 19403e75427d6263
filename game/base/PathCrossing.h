#pragma once

#include "engine/base/Geometry.h"

#include <vector>

namespace CCCommonUtils {

/// Where the line from `from` to `to` crosses a path given as pairs of points, one pair for each stretch.
/// Lines that only touch do not cross.
std::vector<engine::Vec2> getCrossPoints(const std::vector<engine::Vec2>& path, engine::Vec2 from, engine::Vec2 to);
/// The first of the crossings, or (-1, -1).
engine::Vec2 getCrossPoint(const std::vector<engine::Vec2>& path, engine::Vec2 from, engine::Vec2 to);

}  // namespace CCCommonUtils
