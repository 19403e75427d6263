#pragma once

#include <cstdint>
#include <string>

/// Something that is needed before the player can begin something else, or that is gained by it.
struct Requirement {
    enum Kind : int {
        Resource = 0,
        Item = 1,
        Building = 2,
        Queue = 3,  // a free queue: the amount is the id of the one that is free next, 0 until the server has named it
        Gain = 4,   // combat or experience, which come with it
        Research = 5,
        DragonBuilding = 6,  // what a building of the dragons needs, in their village or in the city
        DragonQueue = 7,
        Silver = 8,
    };
    static constexpr int combat = 9;  // the id of a gain

    int kind = Resource;
    /// A resource, an item, a piece of research; a type of building + its level, see `ofBuilding`; or the place of the building
    /// that waits for a queue.
    int id = 0;
    /// How much of it, the level of research, or the id of a queue.
    int64_t amount = 0;

    /// A type of building at a level. Of villages, `villagePos` says which one has to grow.
    static Requirement ofBuilding(int type, int level, int villagePos = 0);

    bool isResource() const { return kind == Resource || kind == Silver; }
    bool isBuilding() const { return kind == Building || kind == DragonBuilding; }
    bool isQueue() const { return kind == Queue || kind == DragonQueue; }
    /// Whether it is the village of one place that has to grow.
    bool isNamedVillage() const { return kind == Building && id > firstVillage; }

    bool isMet() const;
    /// How much of a resource or an item the player has.
    int64_t owned() const;
    /// The building that has to grow for it; 0 when the player has none.
    int buildingToGrow() const;

    std::string picture(bool compact) const;
    /// What it is called; empty for a resource, which its picture tells.
    std::string name() const;
    /// How long a queue is still busy.
    int secondsLeft() const;

private:
    static constexpr int firstVillage = 406'000'000;

    int buildingType() const { return id / 1000 * 1000; }
    int buildingLevel() const { return id % 1000; }
    int villageKey() const;
    int villageLevel() const { return id / 1000 % 1000; }
    std::string nameOfWork() const;
};
