#pragma once

#include <string>

/// "3h ago", in the largest unit that fits, and never less than a minute.
std::string timeAgo(int64_t seconds);
