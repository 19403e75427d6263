/*
 * Lists the troop screens by name, each with a function that builds the screen and opens it either
 * as a full view or as a popup. Names with a suffix open the same class in another state: for
 * another building, another mode or another player. The functions take their soldiers, forts and
 * queues from the game's controllers at the moment they run, so a game must be loaded by then.
 */
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/overview/RoomArmyMain.h"
#include "game/troops/soldiers/FireSoldierView.h"
#include "game/troops/soldiers/SoldierInfoView.h"
#include "game/troops/soldiers/SoldierRestrain.h"
#include "game/troops/training/AdvanceSoldierView.h"
#include "game/troops/training/AdvanceSoliderInfoView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/troops/training/SoldierStrengthenView.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/screens/Screens.h"

using namespace BuildingKey;

namespace {

constexpr int infantryCamp = BuildingType::InfantryCamp * 1000 + 6;  // which she has not built

// A function and not a constant, because the table below is built at program start, while the
// lookup has to wait until an entry is opened.
ArmyInfo* footmen() { return ArmyController::findSoldiers("107002"); }

const Screens soldiers{
    {"RoomArmyMain", [] { openFullView(RoomArmyMain::create(castle)); }},
    {"RoomArmyMain_newcomer", [] { openFullView(RoomArmyMain::create(castle)); }, {.player = PlayedGame::newcomer}},
    {"ProductionSoldiersView", [] { openFullView(ProductionSoldiersView::create(barracks)); }},
    {"ProductionSoldiersView_queue", [] { openFullView(ProductionSoldiersView::create(infantryCamp)); }},
    {"ProductionSoldiersView_forts", [] { openFullView(ProductionSoldiersView::create(trapWorkshop)); }},
    {"ProductionSoldiersView_strengthening",
     [] { openFullView(ProductionSoldiersView::create(barracks, ProductionSoldiersView::Mode::Strengthening)); }},
    {"SoldierStrengthenView", [] { openPopup(SoldierStrengthenView::create(footmen())); }},
    {"AdvanceSoldierView", [] { openFullView(AdvanceSoldierView::create()); }},
    {"AdvanceSoliderInfoView", [] { openPopup(AdvanceSoliderInfoView::create("107001")); }},
    {"SoldierInfoView", [] { openPopup(SoldierInfoView::create(footmen(), castle)); }},
    {"SoldierInfoView_fort", [] { openPopup(SoldierInfoView::create(ArmyController::findForts("107411"), trapWorkshop)); }},
    {"FireSoldierView", [] { openPopup(FireSoldierView::create(ArmyController::findWounded("107001"))); }},
    {"SoldierRestrain", [] { openPopup(SoldierRestrain::create()); }},
    {"PropSpeedupView",
     [] {
         // findBusy can come back empty, and the popup needs the queue's qid, so without a
         // building queue at work this entry opens nothing.
         auto* queue = queues().findBusy(QueueType::Building);
         if (queue) PropSpeedupView::show(SpeedUp::Building, wall, queue->qid);
     }},
};

}  // namespace
