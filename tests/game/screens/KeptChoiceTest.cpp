/*
 * Opens a screen, gives it a choice, lets something happen to it and looks at what is left. Two
 * parameterised suites share one kind of table row, which names a screen and carries the function
 * that brings the trouble. The first reads counts and texts before and after the trouble and
 * expects the same screen with the same values. The second expects the opposite fate for the
 * screen: it must be gone, with a notice left in front.
 */
#include "engine/widgets/EditBox.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/items/bag/BagItemUse.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/store/GoldPacks.h"
#include "game/store/RechargeACTVCell.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/WorldController.h"
#include "host/server/Refusal.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

struct Setback {
    // Becomes the last part of the test's name, so it must be unique within its table and hold
    // only letters, digits and underscores.
    const char* name;
    const char* screen;
    // Runs once the screen has settled, and in KeptChoice after the choice has been made.
    std::function<void(PlayedGame& game)> happen;
};

// GoogleTest finds this by the argument's type and prints the name in its messages instead of the
// bytes of the row.
void PrintTo(const Setback& setback, std::ostream* out) { *out << setback.name; }

/// Whatever keeps him from his purpose, what he has chosen and typed for it is still there when he has read of that.
struct KeptChoice : testing::TestWithParam<Setback> {
    // Lists the counts of the sliders first, then the texts of the boxes. The comparison goes by
    // position, so a control that vanishes or is added counts as a difference too.
    static std::vector<std::string> choice() {
        std::vector<std::string> found;
        for (auto* slider : allShown<CountSlider>()) found.push_back(std::to_string(slider->getCount()));
        for (auto* box : allShown<EditBox>()) found.push_back(box->getText());
        return found;
    }
};

/// For functions that belong to no fixture.
struct Finger : Story {
    using Story::tapText;
};

// Must come before the tap that sends the command, or the order has gone out before the refusal is
// in place.
void refuse(PlayedGame& game, const char* command) {
    game.server.on(command, [](const Dictionary&, Reply& reply) { reply.refuse(Refusal::NotAllowed); });
}

void endRunningWork() { PlayedGame::skip(3600); }

// Whichever of the three donations is tapped, it costs 20 gold while the player has 3. The waiting
// time is cleared as well, so that the price is what stops him.
void donateWithoutGold(PlayedGame&) {
    for (auto& [id, science] : academy().allianceScienceMap) {
        science.lowRes = science.midRes = science.highRes = Resource::Gold;
        science.midAvailable = science.highAvailable = 1;
        science.lowNum = science.midNum = science.highNum = 20;
    }
    ownAlliance().donateCDTime = 0;
    ownAlliance().donateAvailable = true;
    player().gold = 3;
    // Posted after the changes, so that whoever listens reads the new prices.
    post(News::researchDonationAnswered);
    Finger::tapText("Donate");
}

void renewGoodsWithoutGold(PlayedGame&) {
    // With as many renewals counted as are free, the next one has to be paid for.
    for (auto& [event, offers] : events().exchangeRefresh) offers.refresh = offers.freeNum;
    player().gold = 3;
    Finger::tapText("New goods");
}

TEST_P(KeptChoice, OutlastsASetback) {
    ScreenVisit visit(Screens::named(GetParam().screen), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    // Holding a Ref keeps the object alive, so a screen made later cannot get the same address and
    // pass for this one below.
    Ref<PopupBaseView> view = PlayedGame::front();
    for (auto* box : allShown<EditBox>()) {
        box->openKeyboard();
        // Makes room in a box that is already full, and changes the text: "100" becomes "109".
        box->deleteBackward();
        PlayedGame::type("9");
        box->closeKeyboard();
    }
    // Hands the count over as if it had been typed into the slider's box. This follows the typing
    // above, so that 2 is the last value the slider is given.
    for (auto* slider : allShown<CountSlider>()) static_cast<EditBoxDelegate*>(slider)->editBoxChanged(nullptr, "2");
    PlayedGame::hurry(0.3f);
    // Reads back what the controls hold instead of expecting 2 and 9, since a screen may limit
    // what it accepts.
    auto chosen = choice();

    GetParam().happen(visit.game());
    PlayedGame::hurry(1.5f);
    // One notice may follow another, so each is confirmed until none is in front.
    while (Ref notice = PlayedGame::front<YesNoDialog>()) {
        notice->keypressedBtnOk();
        PlayedGame::hurry(0.5f);
    }
    // Goes back one step only: a setback may leave at most one other popup above the screen.
    if (PlayedGame::front() != view && PlayedGame::front()) PlayedGame::front()->goBack();  // from the gold store
    PlayedGame::hurry(0.5f);
    // Stops here if another screen is in front, because choice() would then read the wrong
    // controls.
    ASSERT_EQ(PlayedGame::front(), view);
    EXPECT_EQ(choice(), chosen);
}

const Setback setbacks[] = {
    {"healingRefused", "BuildingHospitalPopUpView",
     [](PlayedGame& game) {
         endRunningWork();
         refuse(game, "hospital.cure");
         Finger::tapText("Heal");
     }},
    {"batchTrained", "ProductionSoldiersView",
     [](PlayedGame&) {
         endRunningWork();
         Finger::tapText("Train");
     }},
    {"trapsDone", "ProductionSoldiersView_forts",
     [](PlayedGame&) {
         Finger::tapText("Build");
         // The order has to go through before time is skipped, so that the work it began ends
         // while the screen is open.
         PlayedGame::hurry(1);
         endRunningWork();
     }},
    {"marchRefused", "BattleView_monster",
     [](PlayedGame& game) {
         refuse(game, "world.march");
         Finger::tapText("March");
     }},
    {"tooTiredToHunt", "BattleView_monster",
     [](PlayedGame&) {
         world().stamina = 0;
         Finger::tapText("March");
     }},
    {"allMarchesOut", "AllianceResourceTradeView", [](PlayedGame&) { WorldController::showMarchAlert(3); }},
    {"donationTooDear", "AllianceScienceDonateView", donateWithoutGold},
    {"newGoodsTooDear", "ActivityExcNewView", renewGoodsWithoutGold},
    {"giftCodeMistyped", "CDkeyPopUpView", [](PlayedGame&) { Finger::tapText("OK"); }},
    {"placeRefused", "SuperMinePopupView",
     [](PlayedGame& game) {
         refuse(game, "territory.resource.create");
         PlayedGame::tap(PlayedGame::front()->findNode("m_confirmBtn"));
     }},
    {"teleportRefused", "StoreMallView",
     [](PlayedGame& game) {
         refuse(game, "world.mv");
         // He needs one to use, or the move would not get as far as the server's refusal.
         toolOf(ItemId::RandomMove).setCNT(1);
         useInItsOwnWay(toolOf(ItemId::RandomMove));
     }},
    {"thanksForWatching", "BattleView", [](PlayedGame& game) { game.server.push("push.adreward"); }},
};

// The names read like KeptChoice.OutlastsASetback/healingRefused.
INSTANTIATE_TEST_SUITE_P(, KeptChoice, testing::ValuesIn(setbacks), [](auto& test) { return test.param.name; });

/// What he looks at may come to its end while he reads of something else.
struct EndedScreen : testing::TestWithParam<Setback> {};

TEST_P(EndedScreen, LeavesTheNoticeAboveIt) {
    ScreenVisit visit(Screens::named(GetParam().screen), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    // The Ref also lets isRunning() be asked after the screen has closed.
    Ref<PopupBaseView> view = PlayedGame::front();
    Ref<YesNoDialog> notice;
    auto end = [&] { GetParam().happen(visit.game()); };
    answerLate(visit.game().server, end, [&] { notice = YesNoDialog::showYesDialog("Your research is done."); });
    PlayedGame::hurry(1);
    EXPECT_FALSE(view->isRunning());
    // A screen that closed whatever is in front, instead of itself, would take the notice away.
    EXPECT_EQ(PlayedGame::front(), notice);
}

const Setback endings[] = {
    {"ruinsVanish", "MonsterDetailView",
     [](PlayedGame&) {
         // Every relic on the map gets an end that has passed, so it does not matter which one the
         // screen shows.
         for (auto& [index, tile] : world().tiles)
             if (tile.cityType == WorldCityType::Relic) tile.endTime = mapTime() - 1000;
     }},
    {"saleEnds", "Offer_best", [](PlayedGame&) { RechargeACTVCell::offerToShow()->end = gameTime() - 1; }},
    {"targetIsGone", "BattleView",
     [](PlayedGame& game) {
         game.server.on("world.march.check", [](const Dictionary&, Reply& reply) { reply.refuse(Text::targetIsGone); });
         Finger::tapText("March");
     }},
};

INSTANTIATE_TEST_SUITE_P(, EndedScreen, testing::ValuesIn(endings), [](auto& test) { return test.param.name; });

}  // namespace
