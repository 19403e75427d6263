#pragma once

#include "engine/base/Values.h"

#include <map>
#include <optional>

struct WarBuildingInfo;
struct WorldCityInfo;

enum class WorldActivityType : int { ThroneWar = 0, ZodiacWar = 9 };

enum class WorldActivityState : int {
    None = 0,
    Closed = 1,    // before its opening
    Open = 2,      // before the fight, or after it
    Extended = 3,  // like `Open`, while the last winner may still appoint somebody
    Fighting = 4,
};

/// When a war opens, begins and ends, on the map's clock, and until when its winner may then appoint somebody.
struct WarTimes {
    double openTime = 0, startTime = 0, endTime = 0, appointEnd = 0;
};

struct WorldActivityInfo : WarTimes {
    WorldActivityState state = WorldActivityState::None;  // as it was last worked out
};

/// The wars for the throne and for the palaces of the zodiac.
class WorldActivities {
public:
    /// Takes times in the server's seconds. `index` is the tile of a palace.
    void updateWorldActivityTime(WorldActivityType kind, double opening, double start, double end, int index);
    /// Takes an entry of the list of activities, or of the list of tiles, which does not name the kind.
    void updateWorldActivityTime(const engine::Dictionary* data);
    void updateWorldActivityTime(const engine::Dictionary* data, WorldActivityType kind);

    // The state now
    static WorldActivityState getKingActivityState(double opening, double start, double end, double extraEnd = 0);
    static WorldActivityState getZodiacActivityState(double opening, double start, double end, double extraEnd = 0);
    static WorldActivityState getKingActivityState(const WarTimes& war);
    static WorldActivityState getZodiacActivityState(const WarTimes& war);
    WorldActivityState getKingActivityStateByType(WorldActivityType kind) const;
    WorldActivityState getZodiacActivityStateByIndex(int index) const;

    /// Whether the player's alliance holds a building, or he himself when he has none.
    static bool isHeldByOwnSide(const WarBuildingInfo& building);

    // Nothing in the game calls these.
    /// Whether the player's alliance holds the building on a tile, or he himself when he has none.
    static bool isSelfThrone(const WorldCityInfo& tile);
    static bool isSelfTrebuchet(const WorldCityInfo& tile);
    static bool isSelfZodiac(const WorldCityInfo& tile);

    std::map<WorldActivityType, WorldActivityInfo> activities;
    std::map<int, WorldActivityInfo> zodiacActivities;  // by the palace's tile

protected:
    /// The new state of the war for the throne, when it has changed.
    std::optional<WorldActivityState> updateThroneWar();
};
