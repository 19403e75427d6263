#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"
#include "game/world/MarchInfo.h"

#include <map>
#include <string>

/// Rules of the alliances' ground: "alliance_territory", where a comment names only "k3".
struct TerritoryRules {
    int k3 = 0, k10 = 0, k12 = 0;
    int towerRange = 0;    // k11: tiles that an arrow tower reaches
    int bannerRange = 0;   // k13: tiles that a banner takes
    int bannerLayout = 0;  // "alliance_territory1" k3: where the buttons lie when a banner is put up
};

/// The model of the world map and its clock.
class WorldController : public engine::Object {
public:
    static WorldController* getInstance();

    static int getMapTypeByDefault();
    // The size of a map in tiles
    int getMapXByType(int type) const;
    int getMapYByType(int type) const { return getMapXByType(type); }
    /// The place of a tile by its number, on the map that is shown or on one of another size; (1, 1) for none.
    engine::Vec2 getPointByIndex(int index, int width = -1, int height = -1) const;
    /// The number of a tile; 0 outside the map.
    int getIndexByPoint(engine::Vec2 point, int width = -1, int height = -1) const;
    /// Fetches anew what may have changed while the player was away.
    void doWhenBackToGame();
    /// Tells everybody that the player is back.
    void doResumeForGLSource(float);
    /// Learns which kingdoms there are.
    void parseServerList(const engine::Dictionary* params);
    int mapType = 0;  // the map that is shown

    // What the log-in data say
    void initServerMapPos();
    /// Makes a kind of map the present one; 0 for the usual.
    void enterMap(int type);
    /// Takes the player's marches; null for none.
    void initMarchInfo(const engine::Array* list);
    void initTreasureInfo(const engine::Array* maps);
    void clearTreasureInfo();
    /// Asks for the list of kingdoms.
    void getServerList();

    bool isCrossOpen = false;                  // "cross_open": other kingdoms can be seen
    std::map<std::string, int> tileResources;  // "wl_res_tile"
    TerritoryRules territory;

    engine::Vec2 ownCityPoint{-1, -1};         // the tile of the player's city; (-1, -1) for none
    std::map<std::string, MarchInfo> marches;  // by uuid
    int monsterLevel = 0;                      // the highest that the player may attack
    int bossLevel = 0;
    int sweepAccount = -1, sweepMax = -1;  // sweeps done today, and allowed
    int stamina = -1;                      // for attacks on monsters; see WorldConfig::monsterCount
    double lastStaminaTime = -1;           // when it last grew, world clock
    int militiaMan = -1;                   // militia that wait to be led
    int kitchenMilitia = -1;               // those who wait to be collected
    double lastMilitiaTime = -1;           // when they were last collected, world clock
    float zoom = 1;                        // of the map's view, kept while the player is elsewhere
    bool forgetsFirstVisit = false;        // the player's next visit to the map counts as his first

    /// Now, in milliseconds of the world clock: marches, fires and shields end on it.
    double getTime() const;
    void resetTime(double serverMilliseconds);

    /// Whether the middle of the map's view is ground of the player's alliance.
    bool isViewOnAllianceGround() const;
    /// Where a march's line meets the edge of the city it goes to, in the map's view. -1 for the edge of the city as it is drawn.
    engine::Vec2 getCrossPointAtCity(const MarchInfo& march, float halfSize) const;

private:
    double m_clockOffset = 0;
};
