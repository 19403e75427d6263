#pragma once

#include <cstdint>
#include <string>

/// "3h": in the largest unit that fits, and at least a minute.
std::string roughTime(int64_t seconds);
/// "3h ago".
std::string textOfAge(int64_t seconds);
