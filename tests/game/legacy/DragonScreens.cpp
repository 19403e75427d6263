/*
 * Lists the screens of the dragon village and of the dragons themselves. The village screens run
 * in the Dragon scene and have settleDragons write buildings and a queue into the player's records
 * before the log-in, while the dragon views at the end of the table use the default settings. The
 * first entry shows the scene itself and therefore carries its own step for leaving it.
 */
#include "game/buildings/BuildingCommands.h"
#include "game/legacy/dragons/DragonBuildListView.h"
#include "game/legacy/dragons/DragonBuildUpgradeView.h"
#include "game/legacy/dragons/DragonBuildView.h"
#include "game/legacy/dragons/DragonFoodMakeView.h"
#include "game/legacy/dragons/DragonViews.h"
#include "game/legacy/DragonScene.h"
#include "tests/game/legacy/DragonVillager.h"
#include "tests/game/screens/Screens.h"

namespace {

const ScreenSetting village{.scene = SceneController::Dragon, .beforeLogIn = settleDragons};

const Screens dragons{
    {"DragonScene",
     [] {
         // The upgrade is started first, so the camera move and the buttons that follow meet a
         // nest with work begun.
         dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None);
         DragonScene::instance()->onMoveToBuildAndOpen(dragonNest, MapCamera::Centre, 0, true);
         DragonScene::instance()->showBuildBtns(dragonNest);
     },
     {.scene = SceneController::Dragon,
      .beforeLogIn = settleDragons,
      .close = [] { DragonScene::instance()->leaveDragonScene(); }}},
    {"DragonBuildListView", [] { openFullView(DragonBuildListView::create(18)); }, village},
    {"DragonBuildUpgradeView", [] { openFullView(DragonBuildUpgradeView::create(dragonFarm, 0)); }, village},
    {"DragonBuildView", [] { openFullView(DragonBuildView::create(dragonFarm)); }, village},
    {"DragonFoodMakeView", [] { openFullView(DragonFoodMakeView::create()); }, village},
    {"DragonBornView", [] { openFullView(DragonBornView::create()); }},
    {"DragonMakeEggView", [] { openFullView(DragonMakeEggView::create()); }},
    {"DragonInfoView", [] { openFullView(DragonInfoView::create()); }},
    {"DragonUpgradeView", [] { openFullView(DragonUpgradeView::create()); }},
};

}  // namespace
