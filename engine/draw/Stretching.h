#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

namespace engine {

struct Span {
    float start, end;

    float nearest(float place) const { return std::clamp(place, start, end); }
};

/// The lines across something whose ends keep their shape when it is stretched: its start, where the middle begins and ends,
/// and its end.
using StretchLines = std::array<float, 4>;

/// Where a place on one thing lies on another that is stretched from it, each of the three parts by itself.
inline float stretched(float place, const StretchLines& from, const StretchLines& to) {
    size_t part = place < from[1] ? 0 : place <= from[2] ? 1 : 2;
    float length = from[part + 1] - from[part];
    return length > 0 ? to[part] + (place - from[part]) / length * (to[part + 1] - to[part]) : to[part];
}

}  // namespace engine
