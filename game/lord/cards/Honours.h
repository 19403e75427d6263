#pragma once

#include <string>

/// What a player has achieved, as his profile and his card tell it.
struct Honours {
    std::string achievedPercent, medalCount, medalId;
};
