#pragma once

#include "engine/base/Geometry.h"

#include <string>
#include <string_view>

/// A tile that a report names.
struct ReportedPlace {
    /// On the map on which the report's troops were.
    template <class Report>
    static ReportedPlace of(const Report& report, int index) {
        return {index, report.ckf == 1};
    }

    engine::Vec2 point() const;
    /// Its coordinates in a text that has places for them.
    std::string in(std::string_view textKey) const;
    /// Leaves the mails for the tile, and opens its menu. One that lies where the player is not tells him so.
    void goThere() const;

    int index = 0;
    bool isInKingdomFight = false;  // its map has a size of its own; all others lie at home
};
