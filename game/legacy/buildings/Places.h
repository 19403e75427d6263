#pragma once

#include <functional>

class BuildingGround;
class BuildingNode;

namespace engine {
class Touch;
}

inline constexpr int placeCount = 59;
inline bool isPlace(int place) { return place >= 0 && place < placeCount; }
/// Whether a number that stands for a place or for a building's key is a place.
inline bool namesPlace(int keyOrPlace) { return keyOrPlace <= 1000; }

/// In a batch, the pictures of what stands on a place have so many orders for themselves.
inline constexpr int ordersPerPlace = 1000;

/// The places of a `BuildingScene`, by what stands on each; null for nothing.
struct Places {
    std::function<BuildingNode*(int place)> at;

    /// The place under a finger, the one in front of others there; -1 for none.
    int under(engine::Touch* touch) const;
    /// The wanted place if it is empty, else an open one on the same side of the wall; -1 for none.
    int emptyPlace(int wanted, const BuildingGround& ground) const;

private:
    bool isEmpty(int place) const;
};
