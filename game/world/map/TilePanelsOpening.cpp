// What opens for a tapped tile.

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/Teleports.h"
#include "game/world/map/TilePanels.h"
#include "game/world/model/MonsterType.h"
#include "game/world/popups/monsters/ActBossPopUp.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/popups/monsters/WildMonsterPopUp.h"
#include "game/world/popups/WelfareCityPopUp.h"
#include "game/world/throne/ThroneTile.h"
#include "game/world/throne/WarNoticeInfoView.h"
#include "game/world/throne/ZodiacTile.h"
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

// Half a pulse in openMenu, whose light takes one second to come and go; the whole flash in
// openWithFlash.
constexpr float pulseSeconds = 0.5f;

void play(std::string_view sound) {
    if (!sound.empty()) playSoundEffect(sound);
}

// Takes null for a tile that isn't in the store. Such a tile is refused while the tutorial waits
// for a tap on a village, when only villages and the player's own things may be opened. In other
// steps it passes here, since the tap may still close a menu.
bool doesTutorialAllow(const WorldCityInfo* tile) {
    if (!GuideController::share()->isReady) return false;
    auto step = GuideController::share()->getCurGuideID();
    if (step == Step::TapVillage) return tile && (tile->cityType == Village || tile->isOwn());
    return step != Step::LeaveMapAlone;
}

template <class View>
bool isInFront() {
    // Looks at the current popup only; with none there, the cast yields null and the answer is
    // false.
    return dynamic_cast<View*>(popups().getCurrentPopupView()) != nullptr;
}

/// Whether a march of the player is bound for the tile or there already. He has none abroad.
bool hasOwnMarch(const WorldCityInfo& tile) {
    return WorldGeometry::isInSelfServer(tile.serverId) && world().marchAtTile.contains(tile.getMainIndex());
}

/// Whether a march of the player is bound for the tile, and not there yet.
bool isMarchUnderWayTo(const WorldCityInfo& tile) {
    // The first two tests spare the search through all marches. An entry whose march can't be
    // found is passed over, and one that is already staying at the tile doesn't count.
    return hasOwnMarch(tile) && world().isHasAttackMarch(tile.cityType) &&
           std::ranges::any_of(world().marchAtTile, [&](auto& bound) {
               auto* march = world().findMarch(bound.second);
               return march && march->targetIndex == tile.getMainIndex() && march->stateType != MarchState::Staying;
           });
}

}  // namespace

// A tap while a menu is open closes that menu. On bare or unknown ground that is all it does; on
// anything else it goes on to open what belongs there. Index 0 opens nothing, nor does a tap while
// another menu is awaited or on an alliance building that is still fading in or out.
void TilePanels::openTilePanel(int index) {
    auto* tile = world().findTile(index);
    if (!doesTutorialAllow(tile)) return;
    if (m_menu && m_menu->getParent() && !m_menu->isClosing()) {
        closeMenu();
        if (!tile || tile->cityType == Ground) return;
    }
    if (!tile || tile->cityIndex == 0 || m_isClickLocked) return;
    if (tile->getAllianceBuilding(tile->cityType) && m_view.teleports().isRunningAt(tile->getMainIndex())) return;
    // Removes the former menu and its light at once, even if its closing has only begun, and frees
    // the taps before the new lock may be set.
    onCloseTilePopup();
    openFor(*tile);
}

void TilePanels::openFor(WorldCityInfo& tile) {
    // Tested before the kind, because a beaten monster's record can still say that a monster is
    // here.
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
            // The check comes before the view is created, so repeated taps don't stack the same
            // popup.
            if (!isInFront<ActBossPopUp>()) openWithFlash(tile, ActBossPopUp::create(tile));
            return;
        case AllianceSuperMine: return openMenu<TerritoryResourceTile>(tile);
        case AllianceTower:
            if (auto* range = m_layers.m_towerRangeNode->getChildByTag(tile.cityIndex)) range->setVisible(true);
            return openMenu<TerritoryTowerTile>(tile);
        case AllianceWarehouse: return openMenu<TerritoryWarehouseTile>(tile);
        case AllianceBanner: return openMenu<TerritoryBannerTile>(tile, "ruins");
        case Village: return openMenu<VillageTile>(tile, "village");
        case WelfareTown: play("alliancefortress"); return openWithFlash(tile, WelfareCityPopUp::create(tile));
        case FishingGround:
            play("openspace");
            // Only a march on its way brings the notice. Once it stays at the tile, the menu opens
            // as usual.
            if (isMarchUnderWayTo(tile)) YesNoDialog::showYesDialog(textFor(Text::alreadyMarchingToFish));
            else openMenu<FishingTitle>(tile);
            return;
    }
}

void TilePanels::openCity(WorldCityInfo& tile) {
    // The warning doesn't stop anything: the menu of the foreign city opens all the same.
    if (tile.isForeigners() && !tile.isOwn()) CCCommonUtils::flyWarning(textFor(Text::lordFromOtherKingdom));
    openMenu<PlayerTile>(tile, "castle_1");
}

// There are three cases: without a march of the player's the menu opens, with one on its way there
// is only a notice, and otherwise the full view of the march's progress opens. The tutorial is
// told in each of them.
void TilePanels::openRelic(WorldCityInfo& tile) {
    play("ruins");
    if (!hasOwnMarch(tile)) openMenu<MonsterTile>(tile);
    else if (isMarchUnderWayTo(tile)) YesNoDialog::showYesDialog(textFor(Text::alreadyMarchingToRuins));
    else openWithFlash(tile, MonsterAttackDetailView::create(tile.getMainIndex()), true);
    tellGuide("WL_relic");
}

void TilePanels::openMonster(WorldCityInfo& tile) {
    play(MonsterType(tile.monster.id).kind() == MonsterType::Ordinary ? "creeps" : "goblin");
    // A second tap repeats the sound, but neither opens another popup nor tells the tutorial
    // again.
    if (isInFront<WildMonsterPopUp>()) return;
    openWithFlash(tile, WildMonsterPopUp::create(tile));
    tellGuide("WL_monster");
}

/// Opens a building that is fought for. Until its first war has been announced, there is only a notice to read.
void TilePanels::openWarBuilding(WorldCityInfo& tile) {
    bool isThrone = tile.cityType == Throne, isPalace = tile.cityType == ZodiacBuilding;
    auto& war = tile.warBuilding();
    // The throne and the trebuchets both go by the state of the king's war; only the zodiac
    // buildings have their own.
    auto state = isPalace ? WorldActivities::getZodiacActivityState(war) : WorldActivities::getKingActivityState(war);
    // Both conditions are needed: an opening time must be set, and the activity must not be
    // closed. Trebuchets share the menu of the zodiac buildings here, and also the notice below,
    // each with its own record.
    if (war.openTime != 0 && state != WorldActivityState::Closed)
        return isThrone ? openMenu<ThroneTile>(tile) : openMenu<ZodiacTile>(tile);
    if (isThrone) openPopup(WarNoticeInfoView::create());
    else openPopup(isPalace ? TrebuchetView::create(tile.zodiac) : TrebuchetView::create(tile.trebuchet));
}

/// Opens a menu, which comes onto the map by itself: at once, or when the server has told it more.
template <class Menu>
void TilePanels::openMenu(WorldCityInfo& tile, std::string_view sound) {
    using namespace actions;
    play(sound);
    // Creating the menu may already put it on the map through addPopupView3, which closes the
    // former menu and removes the light. The tile is therefore selected only afterwards.
    NewBaseTileInfo* menu = Menu::create(tile);
    if (!menu || menu->isClosing()) return;
    m_menu = menu;
    // A menu without a parent still waits for the server, and further taps are held back until it
    // is shown.
    m_isClickLocked = !menu->getParent();
    select(tile);
    m_selection->setOpacity(0);
    // The light rises to 128 and falls to 0 again and again. The end of each pulse frees the taps,
    // so a server that doesn't answer blocks them for about a second and not for good.
    m_selection->runAction(
        repeatForever(sequence({fadeTo(pulseSeconds, 128), fadeTo(pulseSeconds, 0), call([this] { resetClickState(); })})));
}

/// Opens a view about a tile at once, and lets the tile light up behind it: who knows the view taps on where its buttons stand.
void TilePanels::openWithFlash(const WorldCityInfo& tile, PopupBaseView* view, bool isFullView) {
    if (!view || m_view.isMiniMapModel()) return;  // the map has come late, and the player has opened something else
    select(tile);
    // The light starts at full strength, fades within half a second and takes itself off the map.
    // m_menu stays untouched, as these views are popups and not menus of the map.
    m_selection->runAction(actions::sequence({actions::fadeOut(pulseSeconds), actions::removeSelf()}));
    if (isFullView) openFullView(view);
    else openPopup(view);
}
