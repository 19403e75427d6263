/*
 * Lists screens of buildings, their button rings and their popups. Entries that show a building
 * put up a BuildingYard in front of the current scene, then click the building, start work on it
 * or add another ring. They also name closeYard as their close step, because the yard hangs in the
 * scene and not among the popups. The other entries open a view or popup and name no such step.
 */
#include "game/buildings/unlocks/UnlockItemInfoView.h"
#include "game/legacy/buildings/popups/BuildListView.h"
#include "game/legacy/buildings/popups/BuildUpgradeView.h"
#include "game/legacy/buildings/SpeBuildBtnsView.h"
#include "game/legacy/specials/SpeBuild.h"
#include "tests/game/legacy/BuildingYard.h"
#include "tests/game/screens/Screens.h"

namespace {

void closeYard() { BuildingScene::shown()->removeFromParent(); }

void showRingOf(int type) { BuildingYard::open(keyOfType(type))->node->onClickThis(); }

// The room is found first, since that search skips an hour and clears popups and hints. Work
// starts once the yard stands, and the node is told its time last.
void showUpgrading() {
    int key = roomToUpgrade();
    auto* yard = BuildingYard::open(key);
    city().startUpFunBuild(key, 0, false, 0);
    yard->node->setTime(60, false);
}

void showEventRing() {
    auto* ring = SpeBuildBtnsView::create();
    ring->setPosition(320, 420);
    BuildingYard::open(19)->addChild(ring);
    ring->onShow(SpeBuild::Tavern);
}

const Screens oldBuildings{
    {"FunBuild_castle", [] { showRingOf(BuildingType::Main); }, {.close = closeYard}},
    {"FunBuild_farm", [] { showRingOf(BuildingType::Food); }, {.close = closeYard}},
    {"FunBuild_upgrading", showUpgrading, {.close = closeYard}},
    {"SpeBuildBtnsView", showEventRing, {.close = closeYard}},
    {"BuildListView", [] { openFullView(BuildListView::create(19)); }, {.player = PlayedGame::newcomer}},
    {"BuildUpgradeView", [] { openFullView(BuildUpgradeView::create(keyOfType(BuildingType::Food), 0)); }},
    {"BuildUpgradeView_castle", [] { openFullView(BuildUpgradeView::create(keyOfType(BuildingType::Main), 0)); }},
    {"UnlockItemInfoView",
     [] { openPopup(UnlockItemInfoView::create("Market", "Sends resources to allies.", "quest_Market_icon1.png")); }},
};

}  // namespace
