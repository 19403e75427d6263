#pragma once

#include <string_view>

namespace engine {

/// Dispatched with the touch when all that a finger has done was to scroll a list, or to stop one that rolled.
inline constexpr std::string_view fingerHasOnlyScrolled = "finger_has_only_scrolled";

}  // namespace engine
