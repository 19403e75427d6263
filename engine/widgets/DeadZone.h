#pragma once

namespace engine {

/// How far a finger may stray on a list and still tap.
inline constexpr float deadZone = 15;

}  // namespace engine
