#pragma once

#include "engine/base/Values.h"
#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/sheets/Sheets.h"
#include "game/world/Kingdoms.h"

#include <memory>
#include <string>
#include <vector>

class AllianceAreas;
class DynamicTiledMap;
class MapButtons;
class MapEffects;
class MapItems;
class MapOverlay;
class MapTouches;
class MarchSprites;
class OwnVillages;
class Teleports;
class TileDrawing;
class TileItems;
class TileOverlays;
class TilePanels;
class TileTimers;
class VqViewport;
struct MapLayers;
struct MarchInfo;
struct WorldCityInfo;
enum class WorldCityType : int;
enum class WorldResourceTypeLord : int;

/// The world map. It is the door to the parts that do the work, each a `MapPart` that draws into the layers of `MapLayers`.
class WorldMapView : public engine::Layer {
public:
    /// Looks at a tile, or at the player's city for (-1, -1). Null without the map's file.
    static WorldMapView* create(engine::Vec2 tile, int mapType) { return engine::makeInitialised<WorldMapView>(tile, mapType); }
    static bool hasMapFile(int mapType);
    /// The map on the screen, or null.
    static WorldMapView* instance();

    WorldMapView();
    ~WorldMapView() override;
    bool init(engine::Vec2 tile, int mapType);

    // The map's parts
    DynamicTiledMap* getMap() const { return m_map; }
    VqViewport* getViewport() const { return m_viewport; }
    MapLayers& layers() const { return *m_layers; }
    MapOverlay& overlay() const { return *m_overlay; }
    TileDrawing& drawing() const { return *m_drawing; }
    TilePanels& panels() const { return *m_panels; }
    Teleports& teleports() const { return *m_teleports; }
    TileItems& tileItems() const { return *m_tileItems; }
    TileOverlays& tileOverlays() const { return *m_tileOverlays; }
    MapEffects& effects() const { return *m_effects; }
    MapItems& mapItems() const { return *m_mapItems; }
    MarchSprites& marchSprites() const { return *m_marchSprites; }
    AllianceAreas& allianceAreas() const { return *m_allianceAreas; }

    // Where it looks. For a kingdom that lies on another map, that map opens in this view's place.
    void gotoTilePoint(engine::Vec2 tile, int kingdom = ownKingdom());
    /// Looks at a tile, and fetches those around it even if they are near.
    void gotoTilePointAndFetch(engine::Vec2 tile, int kingdom = ownKingdom());
    /// Looks at the player's city, and lets him move the map again.
    void goHome();
    engine::Vec2 getViewCenterTilePoint() const;
    /// Whether a place on the screen lies in the window, or within so many tiles of it.
    static bool isInWinsize(engine::Vec2 place, int margin);
    /// Forgets the tiles of the kingdom that was shown.
    void changeServer(int serverId);
    /// Follows a map that has been moved or zoomed: hides what lies outside the window, turns the arrow that leads home, and
    /// keeps the size of the open menu.
    void onMapMoved();
    /// Goes back to the city.
    void leaveWorld();

    // What lies over it
    void openTilePanel(int index);
    /// Opens the menu of a march.
    void showTroopInfo(const std::string& marchUuid);
    /// Closes what lies over the map, or else leaves the world: what the back key does.
    void clearPopupView();
    /// Shows or hides the HUD.
    void updateGUI(bool visible);
    /// Whether the overview or a view lies over the map.
    bool isMiniMapModel() const;
    /// The arrow that points to the player's city; hidden while that is near.
    engine::Node* getHomePointer() const;
    void removeCover();

    // For the world's model
    /// Moves a march's sprite, each frame. True when it had to make one.
    bool updateMarchTarget(MarchInfo& march, double now, float seconds);
    void removeMarchNode(int marchTag);
    /// Removes the sprites of all marches, whatever is being fetched: the next frames draw them anew.
    void redrawMarches();
    /// Brings the count-downs over the player's villages up to date, each frame.
    void updateSelfVillage();
    /// Fetches the shown tiles anew, for the player has another name.
    void updateSelfName();

    // What the server answers
    /// Takes the tiles and marches of an area.
    void callBackMapInfo(engine::Dictionary* params);
    /// Fetches the next edge of a neighbouring kingdom that waits, now that a fetch has ended.
    void onSendHelpCmd();
    /// Goes to what a search has found.
    void callBackMapSearchInfo(const engine::Dictionary* params);
    /// Follows the player's city or village to its new tile.
    void onCityMoveCallback(int index);
    /// Locks the map against taps and drags while the city moves to another kingdom.
    void beginCrossCityMove();
    void cancelCrossCityMove();

    // What the server tells by itself
    /// Draws a tile anew.
    void createCity(const WorldCityInfo& tile);
    /// Shows how often the city on a tile has won in a row.
    void updateWinNum(int index);
    /// Draws the fire on a tile anew.
    void redrawCityFire(int index);
    /// Lets a city or a village appear on a tile, or leave it for the kind `Ground`.
    void doTeleport(WorldCityType kind, int index, const std::string& name);
    /// Points the arrow that leads home at the present place of the player's city.
    void updateSelfCityViewPoint();
    void trebuchetAttack(const engine::Dictionary* data);

    // The buildings of alliances; see `AllianceAreas`
    void doAllianceArea(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId = {},
                        WorldResourceTypeLord resource = {});
    void pushAddTower(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId = {}, int towerCount = 0,
                      const std::string& flag = {});
    void onRefreshAAreaBuilding(int index, int state, WorldCityType kind);
    void resetAAreaInfo(int index, int range);
    void initTowerRange(int index, bool on);

    /// Holds what flies at cities, by the tag of the march that attacks.
    engine::Node* getCityTopNode() const;

    void update(float seconds) override;

    bool m_needReload = false;               // the next tiles of this kingdom take the place of all that is drawn
    int64_t m_requestTime = 0;               // the second of the window's latest fetch: replies to earlier ones are dropped
    bool m_touchLocked = false;              // a tap opens nothing
    std::vector<std::string> m_loadedPacks;  // downloaded ones, which are released when the view leaves

private:
    void makeParts();
    void makeViewport();
    void listenToNews();
    void jump(engine::Vec2 tile, int kingdom, bool mustFetch);
    void startGuide(float);
    void releasePictures();
    void onEnter() override;
    void onExit() override;

    int m_mapType = 0;
    Sheets m_sheets{Sheet::common(205), Sheet::common(302)};
    DynamicTiledMap* m_map = nullptr;
    VqViewport* m_viewport = nullptr;
    std::unique_ptr<MapLayers> m_layers;
    CCSafeObject<MapOverlay> m_overlay;
    CCSafeObject<MapTouches> m_touches;
    CCSafeObject<MapButtons> m_buttons;
    CCSafeObject<TileDrawing> m_drawing;
    CCSafeObject<TileTimers> m_timers;
    CCSafeObject<TilePanels> m_panels;
    CCSafeObject<Teleports> m_teleports;
    CCSafeObject<TileItems> m_tileItems;
    CCSafeObject<TileOverlays> m_tileOverlays;
    CCSafeObject<OwnVillages> m_ownVillages;
    CCSafeObject<MapEffects> m_effects;
    CCSafeObject<MapItems> m_mapItems;
    CCSafeObject<MarchSprites> m_marchSprites;
    CCSafeObject<AllianceAreas> m_allianceAreas;
};
