#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"

#include <string>
#include <vector>

struct TreasureInfo {
    std::string uuid, treasureId, currentOwner, originalOwner;
    int targetId = 0;  // the tile to dig at
    int time = 0;
    int colour = 0;
    int state = 0;
};

/// The treasure maps whose places the player knows.
class TreasureMaps {
public:
    void initTreasureInfo(const engine::Array* maps);
    void addTreasureInfo(const engine::Dictionary* data);
    void removeTreasureInfo(const std::string& uuid);
    void clearTreasureInfo() { m_treasures.clear(); }

    std::vector<TreasureInfo> getTreasureList(int colour) const;
    /// Whether one of the maps leads to a tile of the player's kingdom.
    bool isTreasureAt(int tile) const;

    /// Asks where the maps of a kind in the bag lead.
    static void sendGetTreasureCMD(int itemId);
    /// Ends a march's digging for gold.
    static void speedupTreasureMap(const std::string& marchUuid);

    // Nothing in the game calls these.
    int getTreasureInfoCount() const { return int(m_treasures.size()); }
    /// Whether a tile lies near a treasure.
    bool inTreasureArea(engine::Vec2 point) const;

private:
    std::vector<TreasureInfo> m_treasures;
};
