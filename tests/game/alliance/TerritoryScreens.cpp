/*
 * Lists the screens of the alliance's territory as a whole: the overview with each of its lists,
 * the banner views, the teleport, the effects and the tips. Small functions build the steps that
 * several entries share, with the kind of list or the building type as their parameter. What a
 * step needs is set up just before the view is created, either in the game's state or on the
 * server.
 */
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/territory/AllianceBannerManagerView.h"
#include "game/alliance/territory/AllianceMoveCityConfirmView.h"
#include "game/alliance/territory/TerritoryBannerChoseView.h"
#include "game/alliance/territory/TerritoryFunctionView.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/alliance/territory/TerritoryTowerTipsView.h"
#include "game/alliance/territory/TerritoryUnlockTipsView.h"
#include "game/models/State.h"
#include "game/world/model/WorldCityInfo.h"
#include "host/server/world/Territory.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

// The list to show is passed through the state and not as an argument, so it has to be set before
// the territory is opened.
ScreenStep overviewOf(int kind) {
    return [kind] {
        state().territorySelectedIndex = kind;
        openOwnTerritory();
    };
}

void loseFortress(PlayedGame& game) {
    Territory territory(game.server, 1);
    // front() needs the alliance to have a fortress in kingdom 1. Its loss turns the same overview
    // into the one with nothing placed.
    territory.demolish(*territory.of("al_ravens", WorldCityType::AllianceFortress).front());
}

void unfoldEffect(PlayedGame& game) {
    auto* view = TerritoryFunctionView::create(Territory::Manned);
    openFullView(view);
    game.pass(0.5f);
    // Heights count from the bottom, so this point lies 360 below the view's upper edge. In a view
    // 960 high that is 600. toWorld turns it into the coordinates that a tap needs.
    game.tap(view->toWorld({320, view->getContentSize().height - 360}));  // a row of the list
}

ScreenStep tipsOf(WorldCityType type, bool inOwnKingdom) {
    return [=] {
        WorldCityInfo tile;
        tile.cityType = type;
        openPopup(TerritoryTowerTipsView::create(tile, inOwnKingdom));
    };
}

const Screens territory{
    {"Territory_fortresses", overviewOf(TerritoryKind::Fortresses)},
    {"Territory_unplaced", overviewOf(TerritoryKind::Fortresses), {.prepare = loseFortress}},
    {"Territory_banners", overviewOf(TerritoryKind::Banners)},
    {"Territory_boss", overviewOf(TerritoryKind::Boss)},
    {"Territory_noAlliance", overviewOf(TerritoryKind::None), {.player = PlayedGame::newcomer}},
    {"Territory_mines", overviewOf(TerritoryKind::Mines)},
    {"Territory_towers", overviewOf(TerritoryKind::Towers)},
    {"Territory_bannerList", [] { openFullView(AllianceBannerManagerView::create()); }},
    {"Territory_flags", [] { openFullView(TerritoryBannerChoseView::create(1)); }},
    {"Territory_teleport", [] { openPopup(AllianceMoveCityConfirmView::create()); }},
    {"Territory_effects", unfoldEffect},
    {"Territory_unlock", [] { openPopup(TerritoryUnlockTipsView::create("Fortress 3", 3)); }},
    {"Territory_tips", tipsOf(WorldCityType::AllianceWarehouse, true), {.scene = SceneController::World}},
    {"Territory_tipsAbroad", tipsOf(WorldCityType::AllianceTower, false)},
};

}  // namespace
