#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>

/// Chance that repeats itself: every run of the game draws the same numbers from a fixed table.
namespace CCMathUtils {

float getRandom(float from, float to);
/// A whole number between two others, both included.
int getRandomInt(int from, int to);

/// The direction from one point to another in degrees: 0 to the right, 90 upwards.
float getAngle(engine::Vec2 from, engine::Vec2 to);

// Nothing in the game calls these.
/// A number between two others that looks like chance, but is always the same for a key.
float getRandomWithKey(float from, float to, int key);
int getRandomIntWithKey(int from, int to, int key);
/// 1 or -1.
int getRandomPlusOrMinus();

}  // namespace CCMathUtils
