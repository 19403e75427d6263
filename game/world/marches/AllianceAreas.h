#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/map/MapPart.h"
#include "game/world/WorldCityInfo.h"

/// The ground, buildings and towers of alliances on the map.
class AllianceAreas : public MapPart {
public:
    using MapPart::MapPart;

    /// Puts up or takes down a fortress, a super mine or a warehouse.
    void doAllianceArea(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId,
                        WorldResourceTypeLord resource) {
        notBuilt("put up or take down an alliance's building");
    }
    /// The same for an arrow tower or a banner.
    void pushAddTower(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId, int towerCount,
                      const std::string& flag) {
        notBuilt("put up or take down a tower or banner");
    }
    /// Stores a building's state, and draws it anew.
    void onRefreshAAreaBuilding(int index, int state, WorldCityType kind) {
        notBuilt("draw an alliance's building in its new state");
    }
    /// The square of so many tiles around a tile is no alliance's ground any more.
    void resetAAreaInfo(int index, int range) { notBuilt("clear an alliance's ground"); }
    /// Marks the tiles that an arrow tower reaches, or clears them.
    void initTowerRange(int index, bool on) { notBuilt("mark what a tower reaches"); }
    void addTowerRange(int index) { notBuilt("outline what a tower reaches"); }
    void initAAreaBlankInfo(int index, int range, bool own) { notBuilt("mark an alliance's ground"); }
    void hideSameBoard(int index) { notBuilt("hide the border within an alliance's ground"); }
    void onShowAAreaLb(bool show) { notBuilt("show the names of territories"); }
    void onShowMarkLine() { notBuilt("draw the line to the alliance's rally point"); }
};
