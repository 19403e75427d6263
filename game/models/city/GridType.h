#pragma once

/// The ground under the player's city, as `CityState::gridType` names it: a fire there burns at a rate of its own.
namespace GridType {
enum : int { NearThrone = 0, FarFromThrone = 2 };
}
