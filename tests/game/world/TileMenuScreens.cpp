#include "game/models/State.h"
#include "game/world/placing/PlacementChecks.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/TileTaps.h"

namespace {

ScreenEntry menuOf(const char* name, int index) {
    return {
        name, [index] { tapTile(world().getPointByIndex(index)); }, {.scene = SceneController::World, .close = closeTilePanels}};
}

void offerBanner() {
    ownAlliance().flagBuildAllMax = 10;
    openPopup(TerritoryCheckTile::create(769203, "US"));
}

void offerBoss() {
    auto& alliance = ownAlliance();
    alliance.bossId = 91001;
    alliance.bossPrice = 5000;
    openPopup(AllianceBossCheckTile::create(769203));
}

const Screens screens{
    menuOf("BlankTile", 769203),
    menuOf("PlayerTile", 769201),
    menuOf("PlayerTile_camp", 775211),
    menuOf("ResourceTile", 768003),
    menuOf("MonsterTile", 760800),
    menuOf("VillageTile", 776404),
    menuOf("VillageTile_own", 772803),
    menuOf("VillageTile_stranger", 778815),
    menuOf("VillageTile_free", 838936),
    menuOf("FishingTitle", 627 * 1201 + 567 + 1),
    menuOf("TerritoryTile", 764394),
    menuOf("TerritoryTile_enemy", 795651),
    menuOf("TerritoryTowerTile", 758395),
    menuOf("TerritoryResourceTile", 764399),
    menuOf("TerritoryWarehouseTile", 758389),
    menuOf("TerritoryBannerTile", 764407),
    {"TerritoryCheckTile", offerBanner, {.scene = SceneController::World}},
    {"AllianceBossCheckTile", offerBoss, {.scene = SceneController::World}},
};

}  // namespace
