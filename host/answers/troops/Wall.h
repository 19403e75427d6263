#pragma once

#include <cstdint>

class PracticeServer;

/// Lets the wall burn from now until `end`.
void setWallOnFire(PracticeServer& server, int64_t end);
/// Gives the wall more defence, as far as it can be that strong.
void raiseDefence(PracticeServer& server, int64_t points);
