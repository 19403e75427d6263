#pragma once

#include "engine/scene/Scene.h"

#include <string>

class DynamicTiledMap;
struct MarchInfo;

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

    DynamicTiledMap* getMap() const;
    /// Holds what flies at cities, by the tag of the march that attacks.
    engine::Node* getCityTopNode() const;
};
