#pragma once

#include <cstdint>

/// Whether a moment, in seconds by the server's clock, lies on the server's present day.
bool isToday(int64_t time);
