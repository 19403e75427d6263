#pragma once

#include <string>

/// How often the player may still do today what the server counts. It tells that only with the detail of a tile: before, nobody
/// knows, and the server decides.
struct DailyAttempts {
    static DailyAttempts atHoarders();
    static DailyAttempts inRuins();
    /// Forgets the attempts of yesterday: a new day has its own.
    static void forget();

    bool areKnown() const { return most > 0; }
    bool areUsedUp() const { return areKnown() && used >= most; }
    std::string left() const;

    int used, most;
};
