// Nothing in the game leads here.
#pragma once

#include <functional>

class BuildingGround;
class BuildingNode;

namespace engine {
class Touch;
}

/// The places of a `BuildingScene`: how many there are, and what stands on each; null for nothing.
struct Places {
    int count;
    std::function<BuildingNode*(int place)> at;

    /// The place under a finger, the one in front of others there; -1 for none.
    int under(engine::Touch* touch) const;
    /// The wanted place if it is empty, else an open one on the same side of the wall; -1 for none.
    int emptyPlace(int wanted, const BuildingGround& ground) const;

private:
    bool isEmpty(int place) const;
};
