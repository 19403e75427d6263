/*
 * These entries open the menus of tiles and two checks for placing alliance buildings and bosses.
 * Most are made by menuOf, which taps a known place; the others first change the alliance or send
 * a march, since their view depends on it. The entries for menus close the tile panels again,
 * while the two checks are popups and need no such step.
 */
#include "game/models/State.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/placing/PlacementChecks.h"
#include "host/server/Records.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

using namespace Tiles;

namespace {

// The index is captured by value, because the function runs long after this call has returned.
ScreenEntry menuOf(const char* name, int index) {
    return {name, [index] { tapTile(index); }, {.scene = SceneController::World, .close = closeTilePanels}};
}

/// With the one that gathers there are two, which the HUD lists beside the menu's title.
void openBesideMarches() {
    (new WorldMarchCommand({.point = ground, .soldiers = recordOf({{"107001", 50}})}))->sendAndRelease();
    // The march is sent without waiting for an answer. Tapping before it is known at its tile
    // would open the menu with one march too few.
    PlayedGame::passUntil([] { return world().marchAtTile.contains(ground); });
    tapTile(fortress);
}

void offerBanner() {
    ownAlliance().flagBuildAllMax = 10;
    openPopup(TerritoryCheckTile::create(ground, "US"));
}

void offerBoss() {
    // The boss and its price are set before the check is created, so that it finds them.
    auto& alliance = ownAlliance();
    alliance.bossId = 91001;
    alliance.bossPrice = 5000;
    openPopup(AllianceBossCheckTile::create(ground));
}

const Screens screens{
    menuOf("BlankTile", ground),
    menuOf("PlayerTile", ownCity),
    menuOf("PlayerTile_camp", strangersCamp),
    menuOf("ResourceTile", wood),
    menuOf("MonsterTile", relic),
    menuOf("VillageTile", allysVillage),
    menuOf("VillageTile_own", ownVillage),
    menuOf("VillageTile_stranger", strangersVillage),
    menuOf("VillageTile_free", wildVillage),
    menuOf("FishingTitle", pond),
    menuOf("TerritoryTile", fortress),
    menuOf("TerritoryTile_enemy", wolvesFortress),
    menuOf("TerritoryTowerTile", tower),
    menuOf("TerritoryResourceTile", mine),
    menuOf("TerritoryWarehouseTile", warehouse),
    menuOf("TerritoryBannerTile", banner),
    {"TerritoryTile_marches", openBesideMarches, {.scene = SceneController::World, .close = closeTilePanels}},
    {"TerritoryCheckTile", offerBanner, {.scene = SceneController::World}},
    {"AllianceBossCheckTile", offerBoss, {.scene = SceneController::World}},
};

}  // namespace
