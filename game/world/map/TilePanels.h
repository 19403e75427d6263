#pragma once

#include "engine/draw/Sprite.h"
#include "game/world/map/MapPart.h"

#include <string>

class BaseTileInfo;
class NewBaseTileInfo;
class PopupBaseView;

/// Opens what belongs to a tile that is tapped, and holds the menus that are open.
class TilePanels : public MapPart {
public:
    explicit TilePanels(WorldMapView& view);
    ~TilePanels() override;

    void openTilePanel(int index);
    /// Opens the menu of a march.
    void showTroopInfo(const std::string& uuid);

    // How panels get onto the screen
    /// Opens a menu over its tile, which is moved into view.
    void addPopupView3(NewBaseTileInfo* menu);
    /// Opens a menu that is fixed on the screen.
    void addPopupView4(NewBaseTileInfo* menu);
    /// Opens a dialog about a tile.
    void addPopupView(BaseTileInfo* popup);

    /// The tile's menu that is open or waits for the server; else null.
    NewBaseTileInfo* getMenu() const;
    /// How high on the screen the open menu of a tile or a march may reach; 0 while there is none.
    float getMenuTop() const;
    /// Where the map keeps the march whose menu is open: in the middle, but clear of the HUD's entries below.
    static engine::Vec2 placeOfMarch();
    /// The march whose menu is open; else empty.
    const std::string& getShownTroop() const { return m_showTroopUuid; }
    /// Hides again what the menu over a tile hides, once the map has drawn the tile anew.
    void onTileDrawn(const WorldCityInfo& tile);
    /// Closes the tile's menu when it is about something that is there no more. Called each frame.
    void update();
    /// Lets the menu of a tile or a march play its closing.
    void closeMenu();
    /// Removes the tile's menu at once.
    void onCloseTilePopup();
    /// Closes what is in front: first what is fixed on the screen, then the tile's menu. False when there is nothing.
    bool closeFront();
    void closeAll();
    /// Forgets a menu that has closed itself.
    void onMenuClosed(const NewBaseTileInfo* menu);
    /// Keeps the tile's menu from growing with the map's zoom.
    void keepMenuSize();

    /// Takes the light off the chosen tile, and lets taps open tiles again.
    void removeTouchEffect();
    /// Lets taps open tiles again.
    void resetClickState() { m_isClickLocked = false; }

private:
    // What opens for a tapped tile (TilePanelsOpening.cpp)
    void openFor(WorldCityInfo& tile);
    void openCity(WorldCityInfo& tile);
    void openRelic(WorldCityInfo& tile);
    void openMonster(WorldCityInfo& tile);
    void openWarBuilding(WorldCityInfo& tile);
    template <class Menu>
    void openMenu(WorldCityInfo& tile, std::string_view sound = {});
    void openWithFlash(const WorldCityInfo& tile, PopupBaseView* view, bool isFullView = false);

    void postMenuChange();
    bool closeFixedPanels();
    void select(const WorldCityInfo& tile);
    void showAutograph(const WorldCityInfo& tile, bool visible);
    void bringIntoView(engine::Vec2 place);

    engine::Ref<NewBaseTileInfo> m_menu;
    engine::Ref<NewBaseTileInfo> m_troopMenu;
    engine::Ref<engine::Sprite> m_selection;
    std::string m_showTroopUuid;
    bool m_isClickLocked = false;  // a panel is on its way
};

/// Whether the map is shown, with the menu of a tile or a march open.
bool isMapMenuOpen();
