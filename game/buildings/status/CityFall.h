#pragma once

#include <cstdint>

/// A city that an enemy has conquered stays fallen for a while.
namespace CityFall {

/// The seconds until the player's own city stands again; 0 when it does.
int64_t secondsLeft();
/// Ends what is over: the fall of the player's city, and of others that he knows of.
void endWhatIsOver();

}  // namespace CityFall
