#pragma once

#include "engine/base/Geometry.h"

// The colours that texts have on many screens. Layouts write them by their numbers.

/// What is written on parchment; there, too, what is well and what is alarming.
inline constexpr engine::Color3 inkColor{102, 54, 15}, goodInkColor{42, 92, 24}, alarmInkColor{160, 58, 30};
/// What the player lacks: on parchment, and on dark ground.
inline constexpr engine::Color3 missingInkColor{116, 9, 5}, missingColor{255, 70, 50};
