#pragma once

#include "engine/base/Values.h"

#include <cstdint>

/// The kinds of goods that are counted, spent, carried and given as rewards.
namespace Resource {
enum : int {
    Wood = 0,
    Stone = 1,
    Iron = 2,
    Food = 3,
    Silver = 4,
    Gold = 5,
    Experience = 6,
    Item = 7,
    Crystal = 8,
    Power = 9,
    Chip = 12,
    Militia = 17,
    DragonFood = 20,
    DragonGold = 21,
};
}

/// What the player has in store.
class ResourceInfo {
public:
    /// Takes the amounts that a reply names and tells everyone.
    void setResourceData(const engine::Dictionary* data);

    int64_t storage1 = 0, storage2 = 0, storage3 = 0, storage4 = 0, storage5 = 0;  // how much the stores hold: always 0

    int64_t wood = 0;
    int64_t iron = 0;
    int64_t silver = 0;
    int64_t food = 0;
    int64_t stone = 0;

    // What of the player's wood, stone, iron and food lies in the alliance's warehouse
    int64_t warehouse1 = 0, warehouse2 = 0, warehouse3 = 0, warehouse4 = 0;

    int64_t chip = 0;
    int64_t diamond = 0;
    int64_t dragonFood = 0;
    int64_t dragonGold = 0;
    int64_t villageResource = 0;
};
