/*
 * Lists the equipment, forge, bag and artifact screens by name, each with a function that opens
 * it. Where a screen needs a certain state, its entry adds a step that gives equipment to the
 * server's player or starts a forging, or it names another player. A screen that lies behind a tab
 * or a tip is reached by taps, counted from the top edge of the window. The same view can stand
 * under several names, one for each state worth seeing.
 */
#include "tests/game/screens/Screens.h"
#include "game/equipment/ArtifactManagePopView.h"
#include "game/equipment/bag/EquipInfoView.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/equipment/bag/MateCreateView.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/equipment/forge/EquipFinishView.h"
#include "game/equipment/forge/EquipmentCreateView.h"
#include "game/equipment/forge/EquipmentListView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/equipment/forge/LongJingStoreView.h"
#include "game/equipment/forge/MatetialAni.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/player/User.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;

namespace {

// One below kingsSword, 1000304, is the piece that EquipFinishView shows, so a change here moves
// that screen too.
constexpr int knightsSword = 1001015, kingsSword = 1000305, ingot = 201010;

void forgeSword() { equipment().startCreateEquipment(std::to_string(knightsSword)); }

// Adds three pieces to the server's records: one worn with two entries in extraProperty, one spare
// with a single entry, and a spare twin of the worn one. Entries are parted by a bar and their
// three fields by commas.
void giveCrystals(PlayedGame& game) {
    auto& pieces = piecesOf(game.server);
    pieces.add(recordOf({{"uuid", "worn"},
                         {"itemId", 1000905},
                         {"on", 1},
                         {"extraProperty", "1010,3,equipment_attack|1030,2,equipment_defence"}}));
    pieces.add(recordOf({{"uuid", "spare"}, {"itemId", 1000902}, {"on", 0}, {"extraProperty", "1010,1,equipment_attack"}}));
    // Two pieces have just been added, so the one before the last is the worn one: with 12 pieces
    // in the list this is index 10. It is copied because the next step changes it, and the worn
    // piece must stay as it is.
    auto* fine = copyOf(*pieces.dictionary(pieces.size() - 2));
    // The twin needs a uuid of its own, since pieces are told apart by it. The kind and the extra
    // properties stay those of the worn piece.
    update(*fine, *recordOf({{"uuid", "fine"}, {"on", 0}}));
    pieces.add(fine);
}

// Window heights count from the bottom, so the depth is taken off the full height: in a window 852
// high, a depth of 132 is tapped at 720. The game runs for a tenth of a second first, which gives
// a view just opened, or a tab just tapped, time to come up.
void tapBelowTop(float x, float depth) {
    PlayedGame::pass(0.1f);
    PlayedGame::tap({x, Director::shared().getWinSize().height - depth});
}

void openBagOfPieces() {
    openFullView(EquipmentBagView::create());
    tapBelowTop(400, 132);  // the tab of the pieces
}

// The order of the taps matters: the second one aims at a place that belongs to the tab opened by
// the first.
void openArtifactBoard() {
    openFullView(ArtifactManagePopView::create(ownVillage));
    tapBelowTop(470, 132);  // the tab where artifacts are combined
    tapBelowTop(84, 665);   // the first of them
}

void openCrystalTip() {
    openFullView(LongJingStoreView::create());
    tapBelowTop(90, 480);
}

// The views are created inside the functions, not while this constant is initialised, because at
// that moment no game is running that could hold them.
const Screens screens{
    {"EquipSiteView", [] { openFullView(EquipSiteView::create()); }},
    {"EquipSiteView_forging", [] { openFullView(EquipSiteView::create()); }, {.prepare = forgeSword}},
    {"EquipmentListView", [] { openFullView(EquipmentListView::create(0)); }, {.prepare = forgeSword}},
    {"EquipmentCreateView", [] { openFullView(EquipmentCreateView::create(knightsSword)); }},
    {"EquipmentCreateView_lacking", [] { openFullView(EquipmentCreateView::create(kingsSword)); }},
    {"EquipmentCreateView_forging", [] { openFullView(EquipmentCreateView::create(knightsSword)); }, {.prepare = forgeSword}},
    {"EquipFinishView", [] { openPopup(EquipFinishView::create(kingsSword - 1)); }},
    {"EquipNewUseView_newcomer", [] { openFullView(EquipNewUseView::create(0)); }, {.player = PlayedGame::newcomer}},
    {"EquipNewUseView", [] { openFullView(EquipNewUseView::create(0)); }},
    {"EquipNewUseView_bare", [] { openFullView(EquipNewUseView::create(2)); }},
    {"EquipNewUseView_crystal",
     [] { openFullView(EquipNewUseView::create(EquipmentInfo::longSite)); },
     {.beforeLogIn = giveCrystals}},
    {"EquipmentBagView", [] { openFullView(EquipmentBagView::create()); }},
    {"EquipmentBagView_pieces", openBagOfPieces, {.beforeLogIn = giveCrystals}},
    {"EquipInfoView", [] { openPopup(EquipInfoView::create("equip_3")); }},
    {"EquipInfoView_fourAlike", [] { openPopup(EquipInfoView::create("equip_5")); }},
    {"EquipInfoView_crystalKind", [] { openPopup(EquipInfoView::createWithEquipId(1000905)); }},
    {"EquipInfoView_broken", [] { openPopup(EquipInfoView::createWithBrokenEquip(1000020, 0)); }},
    {"MateCreateView", [] { openFullView(MateCreateView::create(ingot)); }},
    {"MateCreateView_lacking", [] { openFullView(MateCreateView::create(201020)); }},
    {"MateCreateView_pieces", [] { openFullView(MateCreateView::create(1000020, MaterialCreateCommand::Equipment)); }},
    {"MatetialAni", [] { openPart(MatetialAni::create()); }},
    {"ArtifactManagePopView", [] { openFullView(ArtifactManagePopView::create(ownVillage)); }},
    {"ArtifactManagePopView_board", openArtifactBoard},
    {"LongJingStoreView", openCrystalTip},
};

}  // namespace
