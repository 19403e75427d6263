#pragma once

#include "engine/base/Geometry.h"

#include <string_view>

namespace engine {

/// Dispatched with the touch when all that a finger has done was to scroll a list or a map, or to stop one that rolled.
inline constexpr std::string_view fingerHasOnlyScrolled = "finger_has_only_scrolled";

/// Whether the player sees that something still glides which he has thrown, by the way that it really goes in a frame. A finger
/// that lands on it only stops it; what seems to stand still is tapped.
inline bool isSeenToGlide(Vec2 wayInFrame) { return wayInFrame.length() > 1.5f; }

}  // namespace engine
