#pragma once

#include "engine/base/Values.h"

#include <string>

/// What a queue works on.
namespace QueueType {
enum : int {
    Building = 0,
    Training = 1,
    Fort = 2,
    Healing = 3,
    Affairs = 4,
    March = 5,
    Research = 6,
    Affairs2 = 7,
    Training2 = 8,
    Training3 = 9,
    Training4 = 10,
    Forging = 11,
    Material = 12,
    DragonBuilding = 13,
    DragonEgg = 14,
    Crafting1 = 15,
    Crafting2 = 16,
    Crafting3 = 17,
    Building2 = 18,
    VillageBuilding = 19,
    Sweep = 20,  // also a queue that is not filled yet
    DragonBirth = 21,
    CrossMarch = 32,
};
}

/// One of the player's queues: what is worked on, or a march is out for, and until when. All its times are seconds on the game
/// clock; `QueueProgress` tells how much is left.
class QueueInfo : public engine::Object {
public:
    QueueInfo() = default;
    /// A queue as a reply describes it.
    explicit QueueInfo(const engine::Dictionary* data);
    /// Takes news of the queue. The end of its rent stays unless they name one.
    void refresh(const engine::Dictionary* data);

    /// What a queue of this kind adds to the server's number for it, so that its `qid` is unique.
    static int getQID(int type);
    /// The `key` of work on anything but a building.
    static std::string getKey(int itemId, int type);

    /// Whether it builds, upgrades or demolishes buildings.
    bool isBuilding() const;

    int qid = 0;  // unique among all queues: the server's number within its kind and a base for the kind
    int type = QueueType::Sweep;
    int itemId = 0;         // the building, soldier, research or item worked on
    bool canHelp = false;   // the alliance may still be asked for help
    double endTime = 0;     // when a rented queue is given back; 0 for one that stays
    double updateTime = 0;  // when the work is done; 0 for none, infinity for a march that stays until it is recalled
    double startTime = 0;
    std::string key;  // the work's key in its controller; empty when idle
    std::string uuid;
    int para = 0;       // materials and crafting: how many are made
    std::string allId;  // materials and crafting: everything that waits its turn

private:
    void takeWork(const engine::Dictionary* work);
    std::string keyOf(const engine::Dictionary* work) const;
};
