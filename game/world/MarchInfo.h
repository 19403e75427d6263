#pragma once

#include <string>

/// An army on its way over the world map, or standing where it was sent.
struct MarchInfo {
    std::string uuid;
    int startIndex = 0;   // "sp": tiles by their numbers
    int targetIndex = 0;  // "dp"
    int targetType = 0;   // "tType"
    int kind = 0;         // "mType"
    int stateType = 0;    // "sType"
    int marchTag = 0;     // of its sprites on the map
};
