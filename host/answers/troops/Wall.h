#pragma once

#include <cstdint>

class PracticeServer;

/// Gives the wall more defence, as far as it can be that strong.
void raiseDefence(PracticeServer& server, int64_t points);
