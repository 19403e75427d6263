#pragma once

/// The types of building in the dragon village.
namespace DragonBuilding {

enum : int { Nest = 450000, Hatchery = 451000, Farm = 452000, FirstLair = 453000, LastLair = 459000 };

/// A `BuildingState` that only buildings of the dragon village know.
constexpr int demolitionError = 11;

inline bool isOne(int type) { return type >= Nest && type <= LastLair; }
inline bool isLair(int type) { return type >= FirstLair && type <= LastLair; }

}  // namespace DragonBuilding
