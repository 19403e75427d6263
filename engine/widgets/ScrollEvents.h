#pragma once

#include <string_view>

namespace engine {

/// Dispatched with the touch when all that a finger has done was to scroll a list, or to stop one that rolled.
inline constexpr std::string_view fingerHasOnlyScrolled = "finger_has_only_scrolled";

/// Dispatched with the touch as a finger lands on a list that rolls, and stops it: it is not meant for what lies there.
inline constexpr std::string_view fingerStopsList = "finger_stops_list";

}  // namespace engine
