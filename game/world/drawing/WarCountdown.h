#pragma once

#include "game/world/model/WorldActivities.h"

#include <string_view>

/// How the war for a building stands, and what the map counts down to beside that.
struct WarCountdown {
    explicit WarCountdown(const WorldCityInfo& building);
    WarCountdown() = default;
    bool operator==(const WarCountdown&) const = default;

    WorldActivityState state = WorldActivityState::None;
    std::string_view title;  // the key of its text; empty when there is nothing to wait for
    double end = 0;          // on the map's clock; 0 while it is too far ahead to be counted
};
