#pragma once

#include <cstdint>
#include <string>

/// "3h ago": in the largest unit that fits, and at least a minute.
std::string textOfAge(int64_t seconds);
