/*
 * Lists the world map's views of monsters, ruins, scouting and fishing as entries of a name, a
 * function that opens the view and, where one is needed, a setting. A setting can change the
 * server's map before log-in, bring a tile into view and clean up at the end. The openers rely on
 * that work: they dereference what findTile gives them without a check, so the tile must have been
 * loaded by then. Building the table opens nothing, as it merely stores functions for later.
 */
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/popups/FishInformationView.h"
#include "game/world/popups/FishInfoView.h"
#include "game/world/popups/FishingInfo.h"
#include "game/world/popups/monsters/ActBossPopUp.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/popups/monsters/MonsterDetailView.h"
#include "game/world/popups/monsters/QoShakeLayer.h"
#include "game/world/popups/monsters/WildMonsterPopUp.h"
#include "game/world/popups/ScoutInfo.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"
#include "host/server/Records.h"
#include "host/server/world/Realm.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

using namespace engine;
using namespace Tiles;

namespace {

// The tile is captured by value, since the step runs long after this call has returned. Without a
// close step the field stays empty.
ScreenSetting near(int tile, ScreenStep close = {}) {
    return {.scene = SceneController::World, .prepare = [tile] { lookAtTile(tile); }, .close = close};
}

/// With a monster in place of the wolf.
ScreenSetting nearMonster(const char* id) {
    auto setting = near(wolf);
    // The change is made in the server's realm before log-in, so the client meets the monster as
    // ordinary map data. The lambda keeps the bare pointer, so the id must outlive the table, as a
    // string literal does.
    setting.beforeLogIn = [id](PlayedGame& game) {
        Realm realm(game.server);
        auto* tile = realm.at(wolf);
        tile->set("t1", id);
        realm.put(wolf, *tile);
    };
    return setting;
}

void openMonster() { openPopup(WildMonsterPopUp::create(*world().findTile(wolf))); }

void showTroops() {
    auto* popup = WildMonsterPopUp::create(*world().findTile(wolf));
    openPopup(popup);
    // The troops are part of the same popup and come up by a tap, so it has to be open first.
    PlayedGame::tap(popup->findNode("m_monsterInfo"));
}

void openRelic() {
    player().attruinsmax = 3;
    openPopup(MonsterDetailView::create(relic));
}

// Sends a march of 500 soldiers to the relic and lets time run until its results are in, for the
// views that show them.
void explore() {
    lookAtTile(relic);
    auto* soldiers = recordOf({{"107101", 500}});
    (new WorldMarchCommand({.point = relic, .ownerFlag = 0, .soldiers = soldiers, .ept = 1}))->sendAndRelease();
    PlayedGame::pass(0.3f);
    // Waits for two results, but gives up after 20 skips of 8, 160 in all, so a march that brings
    // nothing can't hang the run. Giving up raises no error here.
    for (int steps = 0; steps < 20 && world().explorationResults.size() < 2; ++steps) PlayedGame::skip(8);
}

void showShakeGuide() {
    hud().showShakeGuideLayer();
    // The icon goes onto a node of the guide layer, which therefore has to be shown first.
    showIcon(hud().findNode("m_head"), "icon_monster_wolf.png", 100);
    PlayedGame::pass(1);
}

void openPond() {
    // A default tile info is enough here, so the entry needs no place on the map and has no
    // setting.
    WorldCityInfo pond;
    openPopup(FishInformationView::create(pond));
}

ScreenEntry scouting(const char* name, int tile) {
    // These open as tile dialogs and not as popups, which is why their setting closes the tile
    // panels.
    return {name, [tile] { TileActions::openTileDialog(ScoutInfo::create(*world().findTile(tile))); },
            near(tile, closeTilePanels)};
}

// Entries that share an opener differ in their setting: openMonster shows 9651, 9701 or 9708,
// depending on what nearMonster put on the wolf's tile. Those prepared by explore don't use near,
// because explore looks at the relic itself.
const Screens screens{
    {"WildMonsterPopUp", openMonster, nearMonster("9651")},
    {"WildMonsterPopUp_goblin", openMonster, nearMonster("9701")},
    {"WildMonsterPopUp_tooStrong", openMonster, nearMonster("9708")},
    {"WildMonsterPopUp_troops", showTroops, nearMonster("9660")},
    {"ActBossPopUp", [] { openPopup(ActBossPopUp::create(*world().findTile(wolf))); }, nearMonster("9801")},
    {"MonsterDetailView", openRelic, near(relic)},
    {"MonsterAttackDetailView",
     [] { openFullView(MonsterAttackDetailView::create(relic)); },
     {.scene = SceneController::World, .prepare = explore}},
    {"TipsWithPicView_ruins",
     [] { openPopup(TipsWithPicView::create("MonsterIng", *world().findTile(relic))); },
     {.scene = SceneController::World, .prepare = explore}},
    {"QoShakeLayer", [] { openPopup(QoShakeLayer::create(wolf, 9651)); }, near(wolf)},
    {"QoShakeGuideLayer", showShakeGuide, near(wolf, [] { hud().removeShakeGuide(); })},
    scouting("ScoutInfo", strangersCamp),
    scouting("ScoutInfo_fortress", wolvesFortress),
    {"FishingInfo", [] { TileActions::openTileDialog(FishingInfo::create(*world().findTile(wolf))); },
     near(wolf, closeTilePanels)},
    {"FishInformationView", openPond},
    {"FishInfoView", [] { openPopup(FishInfoView::create()); }},
};

}  // namespace
