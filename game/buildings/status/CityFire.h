#pragma once

#include <cstdint>
#include <string>

namespace engine {
class Callback;
}

/// The city's defence: what a fire burns of it, and the two things that help.
namespace CityFire {

bool isBurning();
int64_t secondsOfFire();
/// How long the city will burn, in the largest unit, a minute at least.
std::string roughTimeOfFire();
int burnPerHour();
/// So much defence is lost in so many seconds; one of the two is 1.
struct Rate {
    int64_t defence, seconds;
};
Rate burnRate();
/// The defence that the fire will still take if nobody puts it out.
int64_t defenceToBurn();
/// The defence that the server last told, less what has burnt since.
int64_t defence();
/// The most defence there can be, as the settings say or as the wall has grown since they came.
int64_t fullDefence();
/// The most defence there can be, as it follows from buildings and bonuses.
int64_t defenceOfWall();
/// Raises the city's defence at once by what a stronger wall adds, up to the most that there can be.
void raiseDefence(int64_t points);
int repairAmount();
/// The seconds until the wall may be repaired again; 0 when it may.
int64_t secondsToRepair();
int extinguishPrice();

// `done` hears of every outcome, after the state has changed.
void repair(engine::Callback* done);
/// Puts the fire out for gold. Without that the player is led to the store, and nothing is sent.
void extinguish(engine::Callback* done);
/// Puts the fire out for gold when the player agrees to the price.
void askToExtinguish(engine::Callback* done);

}  // namespace CityFire
