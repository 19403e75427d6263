#pragma once

#include <cstdint>
#include <string>

/// How long it is until an event begins or ends, or that it is over. The times are those of the game clock.
std::string eventTimeText(int64_t start, int64_t end);
