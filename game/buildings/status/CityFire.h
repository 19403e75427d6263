#pragma once

#include <cstdint>

namespace engine {
class Callback;
}

/// The city's defence: what a fire burns of it, and the two things that help.
namespace CityFire {

bool isBurning();
int64_t secondsOfFire();
int burnPerHour();
/// What the server last said, less what has burnt since.
int64_t defence();
int64_t fullDefence();
/// Until the wall may be repaired again; 0 when it may.
int64_t secondsToRepair();
int extinguishPrice();

// `done` hears of every outcome, after the state has changed.
void repair(engine::Callback* done);
/// Without the gold the player is led to the store, and nothing is sent.
void extinguish(engine::Callback* done);

}  // namespace CityFire
