#pragma once

#include "game/world/model/WorldCityInfo.h"

/// One of an alliance's buildings, for a screen that shows it. It reads and writes the world's record of the main tile, and goes
/// on with what it knew last should the world drop that.
class TerritoryBuilding {
public:
    /// The tile must hold such a building.
    explicit TerritoryBuilding(const WorldCityInfo& tile);

    /// Takes what the server says of the building: a reply to "territory.detail", or the "territory" of a tile's detail.
    void read(const engine::Dictionary& description);
    /// Notes what the world's record says now.
    void remember() { m_known = tile(); }

    WorldCityInfo& tile() const;
    AllianceBuildingRef work() const { return *tile().getAllianceBuilding(kind()); }
    WorldCityType kind() const { return m_known.cityType; }
    int index() const { return m_known.getMainIndex(); }
    int state() const { return work().state; }
    /// What it is called when it has no name of its own, such as "Tower 2".
    std::string standardName() const;
    std::string name() const { return tile().territoryNickname.empty() ? standardName() : tile().territoryNickname; }

    /// Whether it stands in the player's kingdom.
    bool isAtHome() const;
    bool isOfOwnAlliance() const;
    /// Fortresses and banners claim ground, and are fought for.
    bool isStronghold() const { return ::isStronghold(kind()); }
    bool isOpenMine() const;
    /// Whether a tower or warehouse is finished: no troops work there any more.
    bool isInUse() const;
    bool hasRankToRemove() const;

    // By the clock
    int64_t durabilityNow() const;
    /// The seconds until the work on the building ends.
    int64_t secondsLeft() const;
    /// What is left in a mine.
    int64_t stockNow() const;

private:
    void readProgress(const engine::Dictionary& description);
    void readName(const engine::Dictionary& description);

    mutable WorldCityInfo m_known;
};
