/*
 * Keeps a menu over a tile (m_menu), a march's menu fixed on the screen (m_troopMenu) and the
 * light on the chosen tile. addPopupView3 and addPopupView4 put the menus up, and both first close
 * another tile menu that is open. The two references are emptied in onMenuClosed alone; the
 * closing methods only tell the menus to go. m_isClickLocked holds back taps while a menu is
 * awaited, and showing a menu or removing the light frees them.
 */
#include "game/world/map/TilePanels.h"

#include "engine/base/Log.h"
#include "engine/scene/Actions.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/marches/TroopInfoPanel.h"
#include "game/world/News.h"
#include "game/world/tiles/BaseTileInfo.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int selectionZ = 9;

// A tile with a menu keeps away from the window's edges: its buttons stay clear of the HUD's entries at the left and of its
// offers, its title of the march that the HUD lists and, with the star at its end, of the round buttons at the right.
constexpr float menuLeft = 300, menuRight = 250, menuBelow = 460, menuAbove = 500;
constexpr float menuReach = 295;  // from its tile up to the edge of its title

/// How many tiles wide the thing on a tile is.
float sideOf(const WorldCityInfo& tile) { return float(MarchRoutes::footprintOf(tile)); }

/// The middle of the thing on a tile, in the map's view.
Vec2 middleOf(const WorldCityInfo& tile) {
    Vec2 main = world().getViewPointOfTile(tile.getMainIndex(), tile.serverId);
    return MarchRoutes::footprintOf(tile) == Footprint::TwoByTwo ? main + WorldGeometry::toMiddleOfFour : main;
}

}  // namespace

TilePanels::TilePanels(WorldMapView& view) : MapPart(view) {}
TilePanels::~TilePanels() = default;

void TilePanels::select(const WorldCityInfo& tile) {
    if (m_selection) m_selection->removeFromParent();
    m_selection = CCLoadSprite::createSprite("world_tile_white.png");
    m_selection->setContentSize({WorldGeometry::tileWidth * sideOf(tile), WorldGeometry::tileHeight * sideOf(tile)});
    m_selection->setPosition(middleOf(tile));
    m_layers.m_upperLayer->addChild(m_selection, selectionZ);
}

void TilePanels::removeTouchEffect() {
    if (m_selection) m_selection->removeFromParent();
    m_selection = nullptr;
    resetClickState();
}

void TilePanels::showAutograph(const WorldCityInfo& tile, bool visible) {
    if (auto* mark = m_layers.m_autographNode->getChildByTag(tile.getMainIndex())) mark->setVisible(visible);
}

void TilePanels::showTroopInfo(const std::string& uuid) {
    if (!world().findMarch(uuid) || uuid == m_showTroopUuid) return;
    logDebug("march info uid:{}", uuid);
    auto* menu = TroopInfoPanel::create(uuid);
    if (!menu) return;
    addPopupView4(menu);
    // Noted only now, because onMenuClosed empties the id when the previous march's menu goes,
    // which addPopupView4 brings about.
    m_showTroopUuid = uuid;
}

// On the screen

void TilePanels::addPopupView3(NewBaseTileInfo* menu) {
    if (menu->getParent()) return;
    // A menu that waited for the server is m_menu already and keeps its light; any other replaces
    // the one before it. m_menu must be set before onTileDrawn and keepMenuSize, which work on it.
    if (m_menu.get() != menu) onCloseTilePopup();
    resetClickState();
    m_menu = menu;
    Vec2 place = middleOf(menu->tile());
    menu->resetPos(place);
    m_layers.m_popupLayer->addChild(menu);
    onTileDrawn(menu->tile());
    keepMenuSize();
    bringIntoView(place);
    postMenuChange();
}

// Uses the same bounds as bringIntoView. A window 2000 high gives 1500 + 295 = 1795; one 800 high
// gives 460 + 295 = 755, as the lower margin wins where there is no room for both.
float TilePanels::getMenuTop() const {
    if (m_menu) return std::max(windowSize().height - menuAbove, menuBelow) + menuReach;
    return m_troopMenu ? placeOfMarch().y + menuReach : 0;
}

Vec2 TilePanels::placeOfMarch() {
    auto [x, y] = windowMiddle();
    return {x, std::max(y, menuBelow)};
}

// Moves the map by what the tile lacks to the allowed area, in whole units. In a window 1000 wide,
// a tile at x = 100 moves 200 to the right, one at 900 moves 150 to the left, and one at 500
// stays. A movement still running is stopped first, or it would carry the tile off again.
void TilePanels::bringIntoView(Vec2 place) {
    auto [width, height] = windowSize();
    auto* map = m_view.getMap();
    auto wayInto = [](float at, float least, float most) { return std::trunc(std::max(std::min(at, most), least) - at); };
    auto [x, y] = map->toWorld(place);
    Vec2 way{wayInto(x, menuLeft, width - menuRight), wayInto(y, menuBelow, height - menuAbove)};
    map->stopAllActions();
    if (way != Vec2{}) map->runAction(actions::easeOut(actions::moveBy(0.2f, way), 0.15f));
}

void TilePanels::addPopupView4(NewBaseTileInfo* menu) {
    onCloseTilePopup();
    if (m_troopMenu) m_troopMenu->closeImmediately();
    m_troopMenu = menu;
    m_layers.m_tilePopupNode->addChild(menu);
    postMenuChange();
}

/// What lies on the map and on the HUD makes way for a menu.
void TilePanels::postMenuChange() {
    m_view.overlay().updateDirection();
    post(News::tileMenuChanged);
}

void TilePanels::addPopupView(BaseTileInfo* popup) {
    // Taps are freed even when there is no popup to show, so that the map doesn't stay locked.
    resetClickState();
    if (!popup) return;
    popup->setPosition(windowMiddle());
    m_layers.m_tilePopupNode->addChild(popup);
}

NewBaseTileInfo* TilePanels::getMenu() const { return m_menu; }

void TilePanels::onTileDrawn(const WorldCityInfo& tile) {
    // Main indexes are compared, so that drawing any tile of a large building counts as drawing
    // the menu's tile.
    if (!m_menu || m_menu->isClosing() || m_menu->tile().getMainIndex() != tile.getMainIndex()) return;
    showAutograph(tile, false);
    m_menu->onTileDrawn();
}

void TilePanels::keepMenuSize() {
    // At a map scale of 0.5 the menu gets 2, which cancels out.
    if (m_menu) m_menu->resetScale(1 / m_view.getMap()->getScale());
}

void TilePanels::update() {
    if (m_menu && (m_menu->target().isGone() || m_menu->target().isOtherKind())) closeMenu();
}

void TilePanels::closeMenu() {
    // The braces copy both references, which keeps the menus alive even if onMenuClosed empties
    // the members during the loop.
    for (auto& menu : {m_menu, m_troopMenu})
        if (menu) menu->closeThis();
}

void TilePanels::onCloseTilePopup() {
    if (m_menu) m_menu->closeImmediately();
    removeTouchEffect();
}

bool TilePanels::closeFront() {
    if (closeFixedPanels()) return true;
    if (!m_menu || m_menu->isClosing()) return false;
    closeMenu();
    return true;
}

bool TilePanels::closeFixedPanels() {
    // Asked before the march's menu closes, since that menu is a child of this node too.
    bool hadAny = m_layers.m_tilePopupNode->getChildrenCount() > 0;
    if (m_troopMenu) m_troopMenu->closeImmediately();
    m_layers.m_tilePopupNode->removeAllChildren();
    return hadAny;
}

void TilePanels::closeAll() {
    onCloseTilePopup();
    closeFixedPanels();
}

// Compares with the menus held now, so that a late call from one already replaced changes nothing.
// The tile is read before m_menu lets go, as that may be the last reference to the menu.
void TilePanels::onMenuClosed(const NewBaseTileInfo* menu) {
    if (menu == m_troopMenu.get()) {
        m_troopMenu = nullptr;
        m_showTroopUuid.clear();
    } else if (menu == m_menu.get()) {
        showAutograph(menu->tile(), true);
        m_menu = nullptr;
        removeTouchEffect();
    } else {
        return;
    }
    postMenuChange();
}

bool isMapMenuOpen() {
    auto* map = WorldMapView::instance();
    // Zero means no menu: with one open, the height is at least 460 + 295.
    return map && map->panels().getMenuTop() > 0;
}
