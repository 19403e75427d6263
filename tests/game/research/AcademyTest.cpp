/*
 * Plays through the research screens by taps and keys against a practice server, then checks what
 * the screen says, which commands went out and how levels and gold changed. Many tests first open
 * the tree, which also skips past the work under way at the start, and then pick a research by its
 * shown name. Expected prices come from the game's own functions and are read before the purchase,
 * because a raised level has a different price. Some tests change the server's record and fetch it
 * again, while others change the game's copy alone.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"
#include "game/castle/MainLayer.h"
#include "game/common/prices/Prices.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ScienceInfo.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "game/research/ScienceListView.h"
#include "game/research/SciencePopupView.h"
#include "game/research/ScienceView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Diary.h"

using namespace engine;
using testing::Contains;
using testing::IsSupersetOf;

namespace {

// The tests rely on the starting levels of these two: one finished research brings the first to
// level 5 and the second to level 1.
constexpr int first = 702100, second = 702200;

struct AcademyTest : Story {
    // Looks the record up afresh at each call, so a condition polled by passUntil sees the new
    // level. The id must be one the controller knows, because the result is dereferenced at once.
    static ScienceItemInfo& research(int id) { return *ScienceController::findScience(id); }
    static void openTree() {
        skip(3 * 3600);  // Rowena's scholars are busy until then
        dismissGreetings();
        open(ScienceListView::create(city().getItemIdByType(BuildingType::Research)));
        tapText(textFor("science_700003"));
        // A failed ASSERT leaves this function but not the test that called it, and it compiles
        // here because the function returns void.
        ASSERT_TRUE(passUntil([] { return front<ScienceView>(); }));
        pass(0.2f);
    }
    // Goes by the displayed name, so the research must be readable on the current screen.
    static void choose(int id) { tapText(research(id).getName()); }
    /// Makes a level take so long that the free minutes don't cover it.
    void prolong(int id) {
        // The time is set in the server's record before the state is fetched, so that game and
        // server reckon with the same duration. The record must already exist, even for a research
        // at level 0.
        findRecord(*server.player()->array("science"), "itemId", id)->set("time_research", 36'000);
        fetchState();
    }
    static void begin(int id) {
        choose(id);
        tapAndWait("Research");
    }
};

TEST_F(AcademyTest, ATreeWhoseAnswerIsLostIsAskedForAgain) {
    // Log-in data without the science part, together with the cleared flag below, leaves the view
    // no tree to show until it has asked for one.
    server.onLogIn([](PracticeServer&, Dictionary& data) { data.remove("science"); });
    state().scienceInfo.serverLoaded = false;
    loseAnswerTo(server, [] { openFullView(ScienceView::create(700003)); });
    EXPECT_THAT(screen(), Contains(research(first).getName()));
}

TEST_F(AcademyTest, APlayerResearchesALevelAndGoesBackToHisCity) {
    openTree();
    begin(first);
    EXPECT_TRUE(sent.has("science.research", R"({"itemId": "702100"})"));
    // The first research still runs, so this attempt must stop in the game: the count of sent
    // commands stays at 1 and a missed requirement is announced instead.
    choose(second);
    tapText("Research");
    EXPECT_EQ(sent.count("science.research"), 1);
    EXPECT_EQ(posted.count(News::requirementMissed), 1);
    press(Key::Back);
    pass(0.2f);
    ASSERT_TRUE(front<ScienceView>());

    // Two seconds past the end leave room for rounding, and passUntil then waits for the level to
    // arrive.
    skip(ScienceController::getSecondsLeft(research(first)) + 2);
    EXPECT_TRUE(passUntil([] { return research(first).level == 5; }));
    EXPECT_THAT(screen(), Contains("5/10"));
    // With a research begun from the tree, Back leads straight to the city, past the list of
    // categories that the next test expects.
    press(Key::Back);
    EXPECT_FALSE(front());
}

TEST_F(AcademyTest, WithoutResearchTheWayBackLeadsThroughTheCategories) {
    openTree();
    press(Key::Back);
    ASSERT_TRUE(front<ScienceListView>());
    EXPECT_TRUE(front<ScienceListView>()->getGuideNode("700003"));
    press(Key::Back);
    EXPECT_TRUE(passUntil([] { return !front(); }, 1));
}

TEST_F(AcademyTest, GoldBuysALevelOrTheRestOfItsTime) {
    openTree();
    for (int id : {first, second}) prolong(id);
    // Must be worked out before the purchase: afterwards the research stands at level 5 and the
    // function would price the level after it.
    auto left = player().gold - ScienceController::getInstantGold(research(first));
    choose(first);
    // Spending gold takes two taps, whereas a research within the free minutes is finished by a
    // single one.
    tapText("At once");
    tapText("At once");
    EXPECT_TRUE(passUntil([] { return research(first).level == 5; }));
    EXPECT_EQ(player().gold, left);

    pass(0.2f);
    begin(second);
    choose(second);
    tapText("Speed up");
    tapText("Speed up");
    EXPECT_TRUE(passUntil([] { return research(second).level == 1; }));
    // The command has to say that gold paid for the time, since items can shorten it as well.
    EXPECT_GT(CCCommonUtils::castDict(sent.last("queue.ccd"))->integer("isGold"), 0);
}

TEST_F(AcademyTest, TheNextLevelIsForSaleOnceTheServerHasToldOfThisOne) {
    openTree();
    begin(first);
    // Answers now come late, so the research has run out on the game's clock while the server has
    // not yet confirmed level 5.
    server.delay = 9;
    skip(ScienceController::getSecondsLeft(research(first)) + 2);
    choose(first);
    // In this gap neither button may buy anything or close the popup. Once the delay has passed,
    // the same popup offers the next level.
    tapAll({"Speed up", "Use items"});
    EXPECT_TRUE(front<SciencePopupView>());
    hurry(9);
    EXPECT_THAT(screen(), IsSupersetOf({"5/10", "At once", "Research"}));
    EXPECT_EQ(sent.count("science.directly"), 0);
}

TEST_F(AcademyTest, AsksBeforeGoldIsSpentAndSendsNothingWithoutIt) {
    openTree();
    // Zeroes both wood and gold in the game's copy, so the missing wood cannot be covered with
    // gold either.
    state().resourceInfo.wood = player().gold = 0;
    begin(first);
    EXPECT_TRUE(front<ConfirmDialogView>());
    press(Key::Back);
    tapText("At once");
    tapText("At once");
    // Counts cannot be negative, so a sum of 0 proves that neither command was sent.
    EXPECT_EQ(sent.count("science.research") + sent.count("science.directly"), 0);
}

TEST_F(AcademyTest, WhoLacksWoodSeesHisCratesAndComesBackToTheResearch) {
    openTree();
    state().resourceInfo.wood = 0;
    choose(first);
    tapAndWait(textFor(Text::getMoreItems));
    EXPECT_TRUE(front<UseResToolView>());
    // A count of 1 shows that the crates replaced the research popup instead of lying above or
    // below another one.
    EXPECT_EQ(popups().getCurrViewCount(), 1) << "something lies over the crates";
    press(Key::Back);
    pass(0.5f);
    EXPECT_TRUE(front<SciencePopupView>());
}

TEST_F(AcademyTest, WhoLacksGoldSeesTheTreasuryAndComesBackToTheResearch) {
    openTree();
    // Without the longer time the level might fall within the free minutes, and the lack of gold
    // would not matter.
    prolong(first);
    player().gold = 0;
    choose(first);
    tapAll({"At once", "At once"});
    tapAndWait(textFor(Text::buyGold));
    EXPECT_TRUE(front<NewGoldChangeView>());
    EXPECT_EQ(popups().getCurrViewCount(), 1) << "something lies over the packs";
    press(Key::Back);
    pass(0.5f);
    EXPECT_TRUE(front<SciencePopupView>());
}

TEST_F(AcademyTest, TheLastMinutesOfALevelAreFreeAndTheRestCostsTheSameEverywhere) {
    openTree();
    auto gold = player().gold;
    // The rest of the test needs a level short enough to be free, so it stops here if the data no
    // longer provides one.
    ASSERT_LE(ScienceController::getResearchTime(research(second)), state().freeSpdT);
    choose(second);
    EXPECT_THAT(screen(), Contains(textFor(Text::freeNow)));
    tapAndWait("At once");
    EXPECT_EQ(research(second).level, 1);
    EXPECT_EQ(player().gold, gold);

    prolong(second);
    prolong(first);
    choose(first);
    // FreeAtLast leaves the free minutes out of the bill. The same figure must appear on the
    // button and be taken from the player.
    int atOnce = goldToFinish(ScienceController::getResearchTime(research(first)), WorkPrice::FreeAtLast);
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(atOnce)));
    tapAll({"At once", "At once"});
    // The macro evaluates its argument once, so gold is lowered a single time and serves as the
    // starting point for the second purchase.
    EXPECT_EQ(player().gold, gold -= atOnce);

    begin(second);
    choose(second);
    // Taken from the seconds left after the start, as a running research is priced by its
    // remainder and not by its full time.
    int price = goldToFinish(ScienceController::getSecondsLeft(research(second)), WorkPrice::FreeAtLast);
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(price)));
    tapAndWait("Use items");
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(price)).Times(2)) << "on both popups";
    popups().removeLastPopupView();
    tapAll({"Speed up", "Speed up"});
    settle();
    EXPECT_EQ(research(second).level, 2);
    EXPECT_EQ(player().gold, gold - price);
}

TEST_F(AcademyTest, WhileScholarsAreBusyAllOfTheTimeIsPaidFor) {
    openTree();
    prolong(first);
    begin(first);
    choose(second);
    auto gold = player().gold;
    // The second research was not prolonged, so by the FreeAtLast rule it would cost nothing. With
    // another research running the full time counts, and the assertion below makes sure that this
    // differs from 0.
    int price = goldToFinish(ScienceController::getResearchTime(research(second)), WorkPrice::Full);
    ASSERT_GT(price, 0);
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(price)));
    tapAll({"At once", "At once"});
    EXPECT_EQ(research(second).level, 1);
    EXPECT_EQ(player().gold, gold - price);
}

TEST_F(AcademyTest, LockedResearchCannotBeBegun) {
    openPopup(SciencePopupView::create(734800));
    // A locked research has no guide node, while one that can be begun does.
    EXPECT_FALSE(front<SciencePopupView>()->getGuideNode(734800));
    openPopup(SciencePopupView::create(first));
    EXPECT_TRUE(front<SciencePopupView>()->getGuideNode(first));
}

TEST_F(AcademyTest, OnlyATapBesideTheBoardClosesIt) {
    // The points differ only in x, so the board's left edge must lie between 5 and 30 at this
    // height.
    constexpr Vec2 onBoard{30, 480}, beside{5, 480};
    openAsPopup(SciencePopupView::create(first));
    // A touch that starts on the board and ends beside it must not count as a tap outside.
    touch(onBoard, beside);
    EXPECT_TRUE(front<SciencePopupView>());
    pass(0.4f);
    tap(beside);
    EXPECT_FALSE(front<SciencePopupView>());
}

TEST_F(AcademyTest, ResearchThatWaitsForAGreaterAcademyLeadsThere) {
    auto& waiting = research(first);
    // Changed in the game's copy alone, which is enough because the popup is created from it
    // afterwards.
    waiting.buildingCondition = "411030";
    openAsPopup(SciencePopupView::create(first));
    tapText("Go there");
    pass(1);
    EXPECT_FALSE(front());
    EXPECT_TRUE(MainLayer::getInstance()->isShowingButtons());
}

TEST_F(AcademyTest, TheAcademyNamesOnlyWhatItsNextLevelBrings) {
    state().scienceInfo.infos.clear();
    auto add = [](int id, int level) {
        // The assignment yields the stored element, so the lines below change the entry in infos
        // and not a temporary.
        auto& item = state().scienceInfo.infos[id] = ScienceItemInfo(rowFor(id));
        item.scienceId = id;
        item.level = level;
        item.maxLv = 10;
        item.buildingCondition = "411030";
    };
    // At level 10 of 10 nothing is left to open, so no row is expected for it. Level 3 is
    // announced as "Level 4", and level 0 by the bare name.
    add(700100, 10);
    add(700200, 3);
    add(700300, 0);
    std::vector<std::string> opened;
    for (auto& row : NextLevelBenefits(city().getFunbuildById(city().getItemIdByType(BuildingType::Research))).rows)
        opened.push_back(row.name);
    // ElementsAre also checks order and completeness, so an extra row for the finished research
    // would fail here.
    EXPECT_THAT(opened, testing::ElementsAre("Level 30 opens: " + research(700200).getName() + " Level 4",
                                             "Level 30 opens: " + research(700300).getName()));
}

}  // namespace
