#pragma once

#include <cstdint>

class PracticeServer;

/// When this world began, on a full hour. Its calendar of events counts from there, and its lords grow.
int64_t beginningOfWorld(PracticeServer& server);
