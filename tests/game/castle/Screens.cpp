/*
 * Lists the castle's screens by name, each with a function that opens it and, where needed,
 * options for the player, the preparation and the closing. City entries rebuild the whole scene,
 * the RoomButtons ones open a room's buttons on the main layer and hide them again, and the
 * RoomBuild ones open a full view for one place in the castle.
 */
#include "tests/game/screens/Screens.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/BuildQueueCell.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/MainLayer.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/equipment/EquipmentController.h"
#include "game/models/city/BuildingInfo.h"

namespace {

// Places in the castle, not building types: RoomBuild takes them directly, and getBuildKey joins
// one with a type.
constexpr int castle = 0, watchtower = 13, emptyRoom = 19;

MainLayer& layer() { return *MainLayer::getInstance(); }

// The old city and the GUI are cleared away first, so that the screen shows both freshly built and
// not as earlier screens left them.
void buildCityAndHud() {
    scenes().doLastSceneClear(SceneController::City);
    scenes().removeGUI();
    scenes().addGUI();
    scenes().loadScene({.id = SceneController::City});
}

const Screens screens{
    {"City", buildCityAndHud, {.close = [] {}}},
    {"City_newcomer", buildCityAndHud, {.player = PlayedGame::newcomer, .close = [] {}}},
    {"RoomButtons",
     [] { layer().showButtons(layer().getRoomByType(BuildingType::Main)); },
     {.close = [] { layer().hideButtons(); }}},
    {"RoomButtons_working",
     [] { layer().showButtons(layer().getRoomByType(BuildingType::Research)); },
     {.close = [] { layer().hideButtons(); }}},
    {"RoomButtons_six",
     [] {
         auto* queue = QueueController::findQueue(BuildQueueCell::firstQueue);
         // The key ties the queue to the main building. Queue and building state are changed
         // together, so that both tell of the same upgrade.
         queue->key = std::to_string(FunBuildController::getBuildKey(BuildingType::Main, castle));
         queue->canHelp = true;
         city().getFunbuildById(std::stoi(queue->key)).state = BuildingState::Upgrading;
         // Gives the room a moment to take over the changed state before its buttons are chosen
         // from it.
         PlayedGame::pass(0.1f);
         layer().showButtons(layer().getRoomByType(BuildingType::Main));
     },
     {.close = [] { layer().hideButtons(); }}},
    {"RoomButtons_forging",
     [] { layer().showButtons(layer().getRoomByType(BuildingType::Forge)); },
     {.prepare = [] { equipment().startCreateEquipment("1001015"); }, .close = [] { layer().hideButtons(); }}},
    {"RoomBuild", [] { openFullView(RoomBuild::create(watchtower)); }},
    {"RoomBuild_lacking", [] { openFullView(RoomBuild::create(castle)); }},
    {"RoomBuild_emptyRoom", [] { openFullView(RoomBuild::create(emptyRoom)); }},
    {"RoomBuild_newcomer", [] { openFullView(RoomBuild::create(castle)); }, {.player = PlayedGame::newcomer}},
};

}  // namespace
