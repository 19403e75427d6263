#pragma once

#include "game/models/city/BuildingInfo.h"

#include <optional>
#include <vector>

/// What can be said of one of the player's villages at this moment. Screens keep its tile and ask for it anew.
class Village {
public:
    static constexpr int parts[] = {BuildingType::VillageFields, BuildingType::VillageHouses, BuildingType::VillageBarn,
                                    BuildingType::VillagePalisade, BuildingType::VillageWatch};
    /// An hour's yield.
    struct Output {
        int plain = 0, bonus = 0;
    };
    /// The upgrade that a village's builders are at.
    struct Work {
        int qid = 0, buildingKey = 0;
        int seconds = 0;

        int secondsUntilFree() const;
        int gold() const;
    };

    /// The player's village on a tile; nothing where he has none.
    static std::optional<Village> at(int tile);
    /// The player's villages, in the order of their places.
    static std::vector<Village> all();
    /// The type of the building at a place of a village.
    static int typeAt(int position);

    int tile() const { return m_record->worldPointId; }
    /// The village's number, from 1 on. It stays when others are lost.
    int number() const;
    const FunBuildInfo& record() const { return *m_record; }
    /// The village itself or one of its parts; an empty record for one that is missing.
    const FunBuildInfo& building(int type) const;
    bool isAtHighestLevel(int type) const;
    std::optional<Work> work() const;
    std::optional<Work> workOn(int type) const;

    // Prosperity
    static int highestProsperity();
    bool isBurning() const;
    int secondsOfFire() const;
    /// The points that the present fire, or the last one, has cost.
    int burnedDegree() const;
    int prosperity() const;
    bool mayBeInspected() const;
    int secondsToInspection() const;

    // What it yields
    /// What the figure of a part comes to: the larger the castle, the more.
    static int furthered(double figure);
    static int boostPercent();
    static int secondsOfBoost();
    Output output() const;
    int stock() const;
    int capacity() const;
    bool isWorthCollecting() const;
    bool isBeingCollected() const;
    /// The uuids of the marches that stand guard.
    std::vector<std::string> garrisons() const;
    /// How much longer an artifact works here, thanks to the houses.
    int extraArtifactSeconds() const;
    /// Whether the player has an artifact in his bag, and none at work.
    static bool hasIdleArtifact();

private:
    explicit Village(const FunBuildInfo& record) : m_record(&record) {}

    double nextInspection() const;

    const FunBuildInfo* m_record;
};
