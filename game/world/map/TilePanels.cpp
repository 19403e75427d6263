#include "game/world/map/TilePanels.h"

#include "engine/base/Log.h"
#include "engine/scene/Actions.h"
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/SecondTapGuard.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/map/Teleports.h"
#include "game/world/marches/TroopInfoPanel.h"
#include "game/world/model/MonsterType.h"
#include "game/world/popups/monsters/ActBossPopUp.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/popups/monsters/WildMonsterPopUp.h"
#include "game/world/popups/WelfareCityPopUp.h"
#include "game/world/throne/ThroneTile.h"
#include "game/world/throne/WarNoticeInfoView.h"
#include "game/world/throne/ZodiacTile.h"
#include "game/world/tiles/BaseTileInfo.h"
#include "game/world/tiles/menus/BlankTile.h"
#include "game/world/tiles/menus/FishingTitle.h"
#include "game/world/tiles/menus/MonsterTile.h"
#include "game/world/tiles/menus/PlayerTile.h"
#include "game/world/tiles/menus/ResourceTile.h"
#include "game/world/tiles/menus/TerritoryBannerTile.h"
#include "game/world/tiles/menus/TerritoryResourceTile.h"
#include "game/world/tiles/menus/TerritoryTile.h"
#include "game/world/tiles/menus/TerritoryTowerTile.h"
#include "game/world/tiles/menus/TerritoryWarehouseTile.h"
#include "game/world/tiles/menus/VillageTile.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr float pulseSeconds = 0.5f;
constexpr int selectionZ = 9;

// A tile with a menu keeps away from the window's edges: its buttons stay clear of the HUD's entries at the left and of its
// offers, its title of the march that the HUD lists and, with the star at its end, of the round buttons at the right.
constexpr float menuLeft = 300, menuRight = 250, menuBelow = 460, menuAbove = 500;

void play(std::string_view sound) {
    if (!sound.empty()) playSoundEffect(sound);
}

bool doesTutorialAllow(const WorldCityInfo* tile) {
    if (!GuideController::share()->isReady) return false;
    auto step = GuideController::share()->getCurGuideID();
    if (step == Step::TapVillage) return tile && (tile->cityType == Village || tile->isOwn());
    return step != Step::LeaveMapAlone;
}

template <class View>
bool isInFront() {
    return dynamic_cast<View*>(popups().getCurrentPopupView()) != nullptr;
}

/// Whether a march of the player is bound for the tile or there already. He has none abroad.
bool hasOwnMarch(const WorldCityInfo& tile) {
    return WorldGeometry::isInSelfServer(tile.serverId) && world().marchAtTile.contains(tile.getMainIndex());
}

/// Whether it is not there yet.
bool isMarchUnderWayTo(const WorldCityInfo& tile) {
    return hasOwnMarch(tile) && world().isHasAttackMarch(tile.cityType) &&
           std::ranges::any_of(world().marchAtTile, [&](auto& bound) {
               auto* march = world().findMarch(bound.second);
               return march && march->targetIndex == tile.getMainIndex() && march->stateType != MarchState::Staying;
           });
}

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

void TilePanels::openTilePanel(int index) {
    auto* tile = world().findTile(index);
    if (!doesTutorialAllow(tile)) return;
    if (m_menu && m_menu->getParent() && !m_menu->isClosing()) {
        closeMenu();
        if (!tile || tile->cityType == Ground) return;
    }
    if (!tile || tile->cityIndex == 0 || m_isClickLocked) return;
    if (tile->getAllianceBuilding(tile->cityType) && m_view.teleports().isRunningAt(tile->getMainIndex())) return;
    onCloseTilePopup();
    openFor(*tile);
}

void TilePanels::openFor(WorldCityInfo& tile) {
    if (tile.isBeatenMonster()) return CCCommonUtils::flyWarning(textFor(Text::targetIsGone));
    switch (tile.cityType) {
        case Ground: return openMenu<BlankTile>(tile, "openspace");
        case PlayerCity: return openCity(tile);
        case OccupiedTile: return openMenu<PlayerTile>(tile);
        case ResourcePoint: return openMenu<ResourceTile>(tile, "silver");
        case Relic: return openRelic(tile);
        case WildMonster: return openMonster(tile);
        case Throne:
        case ZodiacBuilding:
        case Trebuchet: return openWarBuilding(tile);
        case AllianceFortress: return openMenu<TerritoryTile>(tile, "alliancefortress");
        case ActivityBoss:
            if (!isInFront<ActBossPopUp>()) openAfterFlash(tile, ActBossPopUp::create(tile));
            return;
        case AllianceSuperMine: return openMenu<TerritoryResourceTile>(tile);
        case AllianceTower:
            if (auto* range = m_layers.m_towerRangeNode->getChildByTag(tile.cityIndex)) range->setVisible(true);
            return openMenu<TerritoryTowerTile>(tile);
        case AllianceWarehouse: return openMenu<TerritoryWarehouseTile>(tile);
        case AllianceBanner: return openMenu<TerritoryBannerTile>(tile, "ruins");
        case Village: return openMenu<VillageTile>(tile, "village");
        case WelfareTown: play("alliancefortress"); return openAfterFlash(tile, WelfareCityPopUp::create(tile));
        case FishingGround:
            play("openspace");
            if (isMarchUnderWayTo(tile)) YesNoDialog::showYesDialog(textFor(Text::alreadyMarchingToFish));
            else openMenu<FishingTitle>(tile);
            return;
    }
}

void TilePanels::openCity(WorldCityInfo& tile) {
    if (tile.isForeigners() && !tile.isOwn()) CCCommonUtils::flyWarning(textFor(Text::lordFromOtherKingdom));
    openMenu<PlayerTile>(tile, "castle_1");
}

void TilePanels::openRelic(WorldCityInfo& tile) {
    play("ruins");
    if (!hasOwnMarch(tile)) openMenu<MonsterTile>(tile);
    else if (isMarchUnderWayTo(tile)) YesNoDialog::showYesDialog(textFor(Text::alreadyMarchingToRuins));
    else openAfterFlash(tile, MonsterAttackDetailView::create(tile.getMainIndex()), true);
    tellGuide("WL_relic");
}

void TilePanels::openMonster(WorldCityInfo& tile) {
    play(MonsterType(tile.monster.id).kind() == MonsterType::Ordinary ? "creeps" : "goblin");
    if (isInFront<WildMonsterPopUp>()) return;
    openAfterFlash(tile, WildMonsterPopUp::create(tile));
    tellGuide("WL_monster");
}

/// Until its first war has been announced, there is only a notice to read.
void TilePanels::openWarBuilding(WorldCityInfo& tile) {
    bool isThrone = tile.cityType == Throne, isPalace = tile.cityType == ZodiacBuilding;
    auto& war = tile.warBuilding();
    auto state = isPalace ? WorldActivities::getZodiacActivityState(war) : WorldActivities::getKingActivityState(war);
    if (war.openTime != 0 && state != WorldActivityState::Closed)
        return isThrone ? openMenu<ThroneTile>(tile) : openMenu<ZodiacTile>(tile);
    if (isThrone) openPopup(WarNoticeInfoView::create());
    else openPopup(isPalace ? TrebuchetView::create(tile.zodiac) : TrebuchetView::create(tile.trebuchet));
}

/// The menu places itself, at once or when the server has told it more.
template <class Menu>
void TilePanels::openMenu(WorldCityInfo& tile, std::string_view sound) {
    using namespace actions;
    play(sound);
    NewBaseTileInfo* menu = Menu::create(tile);
    if (!menu || menu->isClosing()) return;
    m_menu = menu;
    m_isClickLocked = !menu->getParent();
    select(tile);
    m_selection->setOpacity(0);
    m_selection->runAction(
        repeatForever(sequence({fadeTo(pulseSeconds, 128), fadeTo(pulseSeconds, 0), call([this] { resetClickState(); })})));
}

void TilePanels::openAfterFlash(const WorldCityInfo& tile, PopupBaseView* view, bool isFullView) {
    if (!view) return;
    m_isClickLocked = true;
    select(tile);
    auto open = [this, view = Ref(view), isFullView, since = Clock::shared().frameTime()] {
        resetClickState();
        if (m_view.isMiniMapModel()) return;  // the player has opened something else meanwhile
        SecondTapGuard::shared().prolong(since);
        if (isFullView) openFullView(view.get());
        else openPopup(view.get());
    };
    m_selection->runAction(actions::sequence({actions::fadeOut(pulseSeconds), actions::call(open), actions::removeSelf()}));
}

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
    m_showTroopUuid = uuid;
}

// On the screen

void TilePanels::addPopupView3(NewBaseTileInfo* menu) {
    if (menu->getParent()) return;
    if (m_menu.get() != menu) onCloseTilePopup();
    resetClickState();
    m_menu = menu;
    Vec2 place = middleOf(menu->tile());
    menu->resetPos(place);
    m_layers.m_popupLayer->addChild(menu);
    onTileDrawn(menu->tile());
    keepMenuSize();
    bringIntoView(place);
    m_view.overlay().updateDirection();
    post("msg_tile_menu_change");
}

bool TilePanels::hasRoomAboveMenu() { return windowSize().height >= menuBelow + menuAbove; }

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
}

void TilePanels::addPopupView(BaseTileInfo* popup) {
    resetClickState();
    if (!popup) return;
    popup->setPosition(windowMiddle());
    m_layers.m_tilePopupNode->addChild(popup);
}

NewBaseTileInfo* TilePanels::getMenu() const { return m_menu; }

void TilePanels::onTileDrawn(const WorldCityInfo& tile) {
    if (!m_menu || m_menu->isClosing() || m_menu->tile().getMainIndex() != tile.getMainIndex()) return;
    showAutograph(tile, false);
    m_menu->onTileDrawn();
}

void TilePanels::keepMenuSize() {
    if (m_menu) m_menu->resetScale(1 / m_view.getMap()->getScale());
}

void TilePanels::update() {
    if (m_menu && (m_menu->target().isGone() || m_menu->target().isOtherKind())) closeMenu();
}

void TilePanels::closeMenu() {
    if (m_menu) m_menu->closeThis();
}

void TilePanels::onCloseTilePopup() {
    if (m_menu) m_menu->closeImmediately();
    removeTouchEffect();
}

bool TilePanels::closeFixedPanels() {
    bool hadAny = m_layers.m_tilePopupNode->getChildrenCount() > 0;
    if (m_troopMenu) m_troopMenu->closeImmediately();
    m_layers.m_tilePopupNode->removeAllChildren();
    return hadAny;
}

void TilePanels::closeAll() {
    onCloseTilePopup();
    closeFixedPanels();
}

void TilePanels::onMenuClosed(const NewBaseTileInfo* menu) {
    if (menu == m_troopMenu.get()) {
        m_troopMenu = nullptr;
        m_showTroopUuid.clear();
    } else if (menu == m_menu.get()) {
        showAutograph(menu->tile(), true);
        m_menu = nullptr;
        removeTouchEffect();
        m_view.overlay().updateDirection();
        post("msg_tile_menu_change");
    }
}
