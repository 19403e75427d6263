#pragma once

#include <cstdint>
#include <string>

/// "3h": in the largest unit that fits, and at least a minute.
std::string roughTime(int64_t seconds);
/// "3h ago".
std::string textOfAge(int64_t seconds);
/// When something was: "08:30" of today, and with its date of any other day. Both are Unix times in seconds.
std::string momentText(int64_t time, int64_t now);
