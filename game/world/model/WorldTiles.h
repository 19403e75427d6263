#pragma once

#include "game/world/model/WorldCityInfo.h"

#include <map>
#include <string>

/// The tiles that have been fetched, and what is known of the players on them.
class WorldTiles {
public:
    /// Null for a tile that is not known.
    WorldCityInfo* findTile(int index);
    const WorldCityInfo* findTile(int index) const;

    /// What is known of a player who holds tiles; an empty record for a stranger.
    const PlayerTileInfo& holderOf(const std::string& name) const;
    bool isVillageBurning(int index) const;
    /// Forgets the players who hold no tile that is known. The player himself and his allies stay: the news
    /// of a moved city names its lord, but not his alliance.
    void forgetAbsentPlayers();

    /// Whether there is room for something of one tile (footprint 1) or of two by two (2).
    bool isCityCanSettle(int index, int footprint) const;
    /// Whether the player's city stands on ground of his alliance.
    bool isOnAllianceGround() const;
    /// What a bookmark calls a kind of tile; `position` tells the palaces apart.
    static std::string getWorldNameByType(WorldCityType type, int position = 0);

    std::map<int, WorldCityInfo> tiles;                 // by index
    std::map<std::string, PlayerTileInfo> playerTiles;  // by the player's name
    std::map<int, double> villageFireTimes;             // by index; 0 for a fire that was put out
};
