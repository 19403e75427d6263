#pragma once

#include "engine/base/Values.h"
#include "engine/scene/Scene.h"

#include <string>

class DynamicTiledMap;
struct MarchInfo;
struct WorldCityInfo;
enum class WorldCityType : int;
enum class WorldResourceTypeLord : int;

/// The world map.
class WorldMapView : public engine::Layer {
public:
    /// Whether there is a way out of the city yet.
    static bool isOpen();
    /// Looks at a tile, or at the player's city for (-1, -1).
    static WorldMapView* create(engine::Vec2 tile, int mapType);
    /// The map on the screen, or null.
    static WorldMapView* instance();

    /// Closes the menu of a tile.
    void clearPopupView();
    /// What lies over the map is shown anew: a full view opens.
    void updateGUI(bool opens);
    /// Looks at a tile of a kingdom; -1 for the one that is shown.
    void gotoTilePoint(engine::Vec2 tile, int kingdom = -1);
    /// Opens the menu of a tile by its number.
    void openTilePanel(int index);
    /// Goes back to the city.
    void leaveWorld();
    /// Whether the overview or a view lies over the map.
    bool isMiniMapModel() const;
    /// The arrow that points to the player's city; null while that is near.
    engine::Node* getHomePointer() const;
    /// Opens the menu of a march.
    void showTroopInfo(const std::string& marchUuid);

    /// Each frame: moves a march's sprite. True when it had to make one.
    bool updateMarchTarget(MarchInfo& march, double now, float seconds);
    void removeMarchNode(int marchTag);
    /// Removes the sprites of all marches, whatever is being fetched: the next frames draw them anew.
    void redrawMarches();
    /// Each frame: shows how the player's villages are.
    void updateSelfVillage();

    // What the server answers
    /// Takes the tiles and marches of an area.
    void callBackMapInfo(engine::Dictionary* params);
    /// Fetches the next edge of a neighbouring kingdom that waits.
    void onSendHelpCmd();
    /// Goes to what a search has found.
    void callBackMapSearchInfo(const engine::Dictionary* params);
    /// Follows the player's city or village to its new tile.
    void onCityMoveCallback(int index);
    /// The move to another kingdom has failed: the map can be moved and fetched again.
    void cancelCrossCityMove();
    void removeCover();

    // What the server tells by itself
    /// Draws a tile anew.
    void createCity(WorldCityInfo& tile);
    /// Shows how often the city on a tile has won in a row.
    void updateWinNum(int index);
    /// Draws the fire on a tile anew.
    void redrawCityFire(int index);
    /// Lets a city or a village appear on a tile, or leave it for the kind `Ground`.
    void doTeleport(WorldCityType kind, int index, const std::string& name);
    /// The arrow that points home takes the present place of the player's city.
    void updateSelfCityViewPoint();
    void trebuchetAttack(const engine::Dictionary* data);

    // The buildings of alliances
    /// Puts up or takes down a fortress, a super mine or a warehouse.
    void doAllianceArea(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId = {},
                        WorldResourceTypeLord resource = {});
    /// The same for an arrow tower or a banner.
    void pushAddTower(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId = {}, int towerCount = 0,
                      const std::string& flag = {});
    /// Stores a building's state, and draws it anew.
    void onRefreshAAreaBuilding(int index, int state, WorldCityType kind);
    /// The square of so many tiles around a tile is no alliance's ground any more.
    void resetAAreaInfo(int index, int range);
    /// Marks the tiles that an arrow tower reaches, or clears them.
    void initTowerRange(int index, bool on);

    DynamicTiledMap* getMap() const;
    /// Holds what flies at cities, by the tag of the march that attacks.
    engine::Node* getCityTopNode() const;
};
