#pragma once

#include "engine/base/Geometry.h"

#include <string>
#include <string_view>

class MailInfo;

/// A tile that a report names.
struct ReportedPlace {
    /// On the map on which the report's troops were.
    static ReportedPlace of(const MailInfo& report, int index);

    engine::Vec2 point() const;
    /// Its coordinates in a text that has places for them.
    std::string in(std::string_view textKey) const;
    /// Leaves the mails for the tile, and opens its menu.
    void goThere() const;

    int index = 0;
    bool isInKingdomFight = false;  // its map has a size of its own
};
