#pragma once

#include "game/world/model/WorldGeometry.h"

#include <string>
#include <string_view>

/// A tile that a report names.
struct ReportedPlace {
    /// A tile by its index, on the map on which the report's troops were.
    template <class Report>
    static ReportedPlace of(const Report& report, int index) {
        return {index, MapType::ofReport(report.ckf)};
    }
    /// A tile by its point, on the map on which the report's troops were.
    template <class Report>
    static ReportedPlace of(const Report& report, engine::Vec2 point) {
        return of(report, indexOf(point, MapType::ofReport(report.ckf)));
    }

    engine::Vec2 point() const;
    /// A text with the tile's coordinates in the places that it has for them.
    std::string in(std::string_view textKey) const;
    /// Leaves the mails for the tile, and opens its menu. Who is not in the kingdom where it lies reads where that is instead.
    void goThere() const;

    int index = 0;
    int mapType = MapType::Kingdom;

private:
    static int indexOf(engine::Vec2 point, int mapType);
};
