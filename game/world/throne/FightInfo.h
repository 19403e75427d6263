#pragma once

#include "game/world/model/WorldActivities.h"

#include <optional>

/// A line of a war building's history, or about a palace.
struct FightInfo {
    enum Colour { Green, Red, Blue };  // good for the player's side, bad for it, of others

    /// The line for an entry of the server's bulletin; nothing for one that is not for the player's eyes.
    static std::optional<FightInfo> ofFight(const engine::Dictionary& fight, const std::string& buildingName);
    /// How a palace stands, by its number from 1.
    static FightInfo ofPalace(const engine::Dictionary& palace, int number);

    int64_t time = 0;  // in seconds; 0 for none
    std::string text;
    Colour colour = Green;
};

/// A king, or the guardian of a palace.
struct Ruler {
    explicit Ruler(const engine::Dictionary& entry);

    int period = 0;  // the first is 1
    int64_t since = 0;
    std::string uid, name, pic;
    int picVer = 0;
};

/// The times of a war as a reply names them.
WarTimes timesOfWar(const engine::Dictionary& reply);
