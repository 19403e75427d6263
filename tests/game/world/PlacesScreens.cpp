/*
 * Lists the screens for moving, placing, bookmarking and searching on the world map, so that each
 * can be opened by its name. An entry pairs a function that opens the view with a setting: the
 * scene, what to prepare beforehand and, for some, how to close it again. Placing views open at
 * the touch position, which is therefore set before they are created. Nodes that are shown without
 * the popup functions are hung into the popup layer under a tag, and their setting removes them by
 * that tag.
 */
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/navigation/AddFavorite.h"
#include "game/world/navigation/ChangeServerCover.h"
#include "game/world/navigation/FavoriteList.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/navigation/MoveToView.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/navigation/ServerListPopUpView.h"
#include "game/world/placing/CrossServerMoveCityPopUpView.h"
#include "game/world/placing/TerritoryPlacementViews.h"
#include "game/world/popups/CityCrashView.h"
#include "game/world/popups/OtherResourceTileInfoPopUpView.h"
#include "game/world/popups/WelfareCityPopUp.h"
#include "game/world/WorldController.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

using namespace engine;
using namespace Tiles;

namespace {

constexpr int shownTag = 77;

Node& level() { return *scenes().getCurrentLayerByLevel(SceneController::PopupLevel); }

// The tag is how asNode finds the node again when it closes the screen. An entry that uses this
// function therefore needs that setting, or its node stays on the layer.
void show(Node* node) { level().addChild(node, 0, shownTag); }

void holdCover() {
    auto* cover = ChangeServerCover::create(2);
    cover->stopAllActions();  // it would be gone before it is looked at
    show(cover);
}

// The index is captured by value because the closure runs long after this call has returned.
ScreenSetting lookingAt(int index) {
    return {.scene = SceneController::World, .prepare = [index] { lookAtTile(index); }};
}

void offerMoveAbroad() {
    popups().setTouchPos({320, 480});
    openFullView(CrossServerMoveCityPopUpView::create());
}

// The touch position goes first, since the view takes its place from it. The boss id is set
// whatever the type is, so the entry for the alliance's boss needs no opener of its own.
void offerMove(MoveCityType type, int itemId = 0, engine::Vec2 place = {320, 480}) {
    popups().setTouchPos(place);
    ownAlliance().bossId = 91001;
    openFullView(MoveCityPopUpView::create(type, itemId));
}

// The counter is both the offset of the tile and the kind, which puts the three bookmarks on
// different tiles: Silver mine on 769203 with kind 0, Sigrid on 769204 with 1, Baldur on 769205
// with 2.
void addBookmarks() {
    for (int kind = 0; auto* name : {"Silver mine", "Sigrid", "Baldur"}) {
        Bookmarks::addFavorite(name, ground + kind, kind);
        ++kind;
    }
}

// The town is made up here and not read from the map. Its amount is 64,000 against an initial
// value of 100,000, so the view has a share to show that is neither full nor empty.
void openWelfareTown() {
    WorldCityInfo town;
    town.serverId = ownKingdom();
    town.welfareLevel = 2;
    town.welfareAmount = 64'000;
    town.resInitValue = 100'000;
    openPopup(WelfareCityPopUp::create(town));
}

// This setting and the next must stay above the table: it copies them, and constants of one file
// are initialised in the order of their definition.
const ScreenSetting onMap = lookingAt(ground);
const ScreenSetting asNode{
    .scene = SceneController::World, .prepare = KingdomList::getServerList, .close = [] { level().removeChildByTag(shownTag); }};

const Screens screens{
    {"MoveCityPopUpView", [] { offerMove(MoveCityType::City); }, onMap},
    {"MoveCityPopUpView_refused",
     [] {
         // The touch is at 40 across instead of the usual 320, so the footprint opens close to the
         // window's side.
         offerMove(MoveCityType::City, 0, {40, 600});
     },
     onMap},
    {"MoveCityPopUpView_item", [] { offerMove(MoveCityType::Item, 200711); }, onMap},
    {"MoveCityPopUpView_monster", [] { offerMove(MoveCityType::Item, 200712); }, onMap},
    {"MoveCityPopUpView_boss", [] { offerMove(MoveCityType::AllianceBoss); }, onMap},
    {"CrossServerMoveCityPopUpView", offerMoveAbroad, onMap},
    {"CrossServerAlertPopUpView", [] { openPopup(CrossServerAlertPopUpView::create()); }, onMap},
    {"AllianceAreaPopupView", [] { openFullView(AllianceAreaPopupView::create("fortress", ground)); }, onMap},
    {"QoAddTowerPopup", [] { openFullView(QoAddTowerPopup::create("tower", ground)); }, onMap},
    {"SuperMinePopupView", [] { openFullView(SuperMinePopupView::create(WorldResourceTypeLord::Iron, ground)); }, onMap},
    {"WareHousePopupView", [] { openFullView(WareHousePopupView::create(ground)); }, onMap},
    {"TerritoryBannerPopupView", [] { openFullView(TerritoryBannerPopupView::create(ground, "US")); }, onMap},
    {"MinimapView", [] { openFullView(MinimapView::create(1)); }, onMap},
    {"ServerListPopUpView", [] { openFullView(ServerListPopUpView::create()); }, onMap},
    {"ChangeServerCover", holdCover, asNode},
    {"MoveToView", [] { openPopup(MoveToView::create()); }, onMap},
    {"AddFavorite", [] { openPopup(AddFavorite::create(ground, "Silver mine", 1)); }, onMap},
    {"FavoriteList", [] { openFullView(FavoriteList::create()); }, {.scene = SceneController::World, .prepare = addBookmarks}},
    {"SearchInfoView", [] { openPopup(SearchInfoView::create()); }, onMap},
    {"CityCrashView", [] { show(CityCrashView::create()); }, asNode},
    {"WelfareCityPopUp", openWelfareTown, onMap},
    {"OtherResourceTileInfoPopUpView",
     [] { openPopup(OtherResourceTileInfoPopUpView::create(world().tiles.at(strangersVillage))); }, lookingAt(strangersVillage)},
};

}  // namespace
