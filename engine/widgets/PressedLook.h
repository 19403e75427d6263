#pragma once

namespace engine {

/// What a player holds becomes a little smaller, buttons and plain pictures alike.
constexpr float pressedScale = 0.92f;
constexpr float pressSeconds = 0.05f;

}  // namespace engine
