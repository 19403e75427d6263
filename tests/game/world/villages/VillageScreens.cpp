/*
 * Registers village views to be shown by name, each with a function that opens it and, where
 * needed, a state to set up first. Changes that must already be there when the game logs in go
 * through beforeLogIn and are made to the server's record. The others go through prepare and act
 * on the running game, mostly by starting an upgrade.
 */
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/villages/VillageExplain.h"
#include "game/world/villages/VillageManagePopView.h"
#include "game/world/villages/VillageMoveView.h"
#include "game/world/villages/VillageUp.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;

namespace {

constexpr int fieldsPlace = 201, housesPlace = 202;

// Low prosperity together with a fire that began half an hour ago and has another hour to burn.
// Both times are relative to now, so the fire burns whenever the screen is opened.
void neglect(PlayedGame& game) {
    auto* record = findRecord(*game.server.player()->array("building"), "worldPointId", ownVillage);
    update(*record, *recordOf({{"properDegree", 45},
                               {"lastDetectTime", ServerTime::now()},
                               {"startFireTime", ServerTime::now() - 30 * ServerTime::minute},
                               {"stopFireTime", ServerTime::now() + ServerTime::hour}}));
}

void guardAndBoost() {
    (new WorldMarchCommand({.point = ownVillage, .type = MethodType11, .soldiers = recordOf({{"107001", 20}, {"107102", 5}})}))
        ->sendAndRelease();
    PlayedGame::pass(0.1f);
    PlayedGame::skip(300);
    // Set after the skip, so that the whole hour of the boost is still ahead when the view opens.
    state().villageAddOutPutEndTime = double(ServerTime::now() + ServerTime::hour);
}

void upgradeHouses() { city().startUpFunBuild(BuildingKey::villageHouses, 0, false, 0); }

void foundVillage() {
    auto& record = *city().getVillageByWorldPoint(ownVillage);
    city().startUpFunBuild(record.itemId, 0, false, 0);
    PlayedGame::pass(0.2f);
    // The order goes out first and gets 0.2 seconds to be answered. Only then is the level put to
    // 0, in the game's own record alone.
    record.level = 0;
}

const Screens screens{
    {"VillageExplain", [] { openFullView(VillageExplain::create(ownVillage)); }, {.prepare = upgradeHouses}},
    {"VillageExplain_burning",
     [] { openFullView(VillageExplain::create(ownVillage)); },
     {.beforeLogIn = neglect, .prepare = guardAndBoost}},
    {"VillageManagePopView", [] { openFullView(VillageManagePopView::create(ownVillage)); }, {.prepare = upgradeHouses}},
    {"VillageUp", [] { openPopup(VillageUp::create(fieldsPlace, ownVillage)); }},
    {"VillageUp_running", [] { openPopup(VillageUp::create(housesPlace, ownVillage)); }, {.prepare = upgradeHouses}},
    {"VillageUp_founding",
     [] { openPopup(VillageUp::create(FunBuildInfo::firstVillagePos, ownVillage)); },
     {.prepare = foundVillage}},
    {"VillageMoveView", [] { openPopup(VillageMoveView::create()); }, {.scene = SceneController::World}},
};

}  // namespace
