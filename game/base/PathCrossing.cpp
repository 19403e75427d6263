/*
 * Tells crossings by the signs of cross products: the ends of each line must lie strictly on
 * opposite sides of the other. This also keeps the divisor from being 0.
 */
#include "game/base/PathCrossing.h"

using engine::Vec2;

namespace CCCommonUtils {

namespace {

float cross(Vec2 u, Vec2 v) { return u.x * v.y - u.y * v.x; }

}  // namespace

std::vector<Vec2> getCrossPoints(const std::vector<Vec2>& path, Vec2 from, Vec2 to) {
    std::vector<Vec2> crossings;
    for (size_t i = 0; i + 1 < path.size(); i += 2) {
        Vec2 start = path[i], end = path[i + 1];
        float fromSide = cross(start - from, end - from);
        float toSide = cross(start - to, end - to);
        if (fromSide * toSide >= 0) continue;
        float startSide = cross(from - start, to - start);
        float endSide = startSide + fromSide - toSide;
        if (startSide * endSide >= 0) continue;
        // For the stretch (0,0) to (10,0) and a line from (4,-2) to (4,2), the sides are -20, 20,
        // 16 and -24: 16 / 40 = 0.4 of the way, so (4,0).
        crossings.push_back(start + (end - start) * (startSide / (toSide - fromSide)));
    }
    return crossings;
}

Vec2 getCrossPoint(const std::vector<Vec2>& path, Vec2 from, Vec2 to) {
    auto crossings = getCrossPoints(path, from, to);
    return crossings.empty() ? Vec2{-1, -1} : crossings.front();
}

}  // namespace CCCommonUtils
