#pragma once

#include "game/world/map/MapPart.h"
#include "game/world/model/WorldCityInfo.h"

/// The ground, buildings and towers of alliances on the map.
class AllianceAreas : public MapPart {
public:
    using MapPart::MapPart;

    // Buildings
    /// Puts up or takes down a fortress, a super mine or a warehouse.
    void doAllianceArea(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId,
                        WorldResourceTypeLord resource);
    /// Puts up or takes down an arrow tower or a banner.
    void pushAddTower(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId, int towerCount,
                      const std::string& flag);
    /// Stores a building's state, and draws it anew.
    void onRefreshAAreaBuilding(int index, int state, WorldCityType kind);

    // Ground, in a square of so many tiles around a tile
    /// Marks the ground around a fortress.
    void initAAreaBlankInfo(int index, int range, bool isOwn);
    /// Frees ground that belongs to no alliance any more.
    void resetAAreaInfo(int index, int range);
    /// Takes the border off those sides of a tile beyond which the same alliance's ground goes on.
    void hideSameBoard(int index);
    /// Shows the names of territories, or hides them.
    void onShowAAreaLb(bool show);
    /// Draws the line from the alliance's leader to its rally point anew.
    void onShowMarkLine();

    // Arrow towers (AllianceAreasTowers.cpp)
    /// Marks the tiles that a tower reaches, or clears them.
    void initTowerRange(int index, bool on);
    /// Makes the outline of a tower's reach, which is hidden until it is asked for.
    void addTowerRange(int index);
    void onShowTowerRange(bool show);
    /// The border of the tiles within so many steps of the one that it is put on.
    static engine::Node* createOutline(int reach, bool isOwn);
    static constexpr int towerReach = 2;
    /// Lets the tower that covers a place shoot at a march there, if the march is bound for the tower's alliance.
    void onTowerAttack(engine::Vec2 place, const MarchInfo& march);

    // Nothing in the game calls these.
    /// Draws a glowing outline with its name around the land of a fortress.
    void addAllianceArea(int index, bool isOwn);

private:
    /// The known tiles from `first` to `last` tiles beside one, both across and down.
    static std::vector<WorldCityInfo*> tilesAround(int index, int first, int last);
    static std::vector<WorldCityInfo*> squareAround(int index, int range);
    WorldCityInfo& changeTile(int index, WorldCityType kind, const std::string& allianceId);
    void onTowerAttackAnimation(const WorldCityInfo& tower, engine::Vec2 target);
};
