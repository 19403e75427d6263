#pragma once

#include "game/world/model/WorldGeometry.h"

#include <algorithm>
#include <cmath>
#include <optional>

/// A tile of a kingdom. It may lie beyond the edge; its index is 0 then.
struct Place {
    static constexpr int side = WorldGeometry::kingdomSide;

    int kingdom = 0, x = -1, y = -1;

    static Place of(int kingdom, int index) {
        return index > 0 ? Place{kingdom, (index - 1) % side, (index - 1) / side} : Place{kingdom};
    }
    static Place middleOf(int kingdom) { return {kingdom, side / 2, side / 2}; }

    engine::Vec2 point() const { return {float(x), float(y)}; }
    bool isOnMap() const { return x >= 0 && x < side && y >= 0 && y < side; }
    int index() const { return isOnMap() ? x + y * side + 1 : 0; }
    Place moved(int right, int down) const { return {kingdom, x + right, y + down}; }
    /// Counts the tiles to another place, along the axis where they are more.
    int tilesTo(Place other) const { return std::max(std::abs(other.x - x), std::abs(other.y - y)); }
    double distanceTo(Place other) const { return std::hypot(other.x - x, other.y - y); }
    /// Tiles from the throne.
    int ring() const { return tilesTo(middleOf(kingdom)); }

    bool operator==(const Place&) const = default;
};

/// The first place that fits, in growing squares around another.
template <class Fits>
std::optional<Place> findNear(Place centre, int reach, Fits fits) {
    for (int ring = 0; ring <= reach; ++ring) {
        for (int down = -ring; down <= ring; ++down) {
            int step = std::abs(down) == ring ? 1 : 2 * ring;
            for (int right = -ring; right <= ring; right += step)
                if (auto place = centre.moved(right, down); place.isOnMap() && fits(place)) return place;
        }
    }
    return {};
}
