/*
 * Checks that each piece of advice on how to get stronger leads to the right place and, where it
 * opens a view, back again. Advice::of(...).follow() does what a tap on the advice would, usually
 * with a PromoteInfoView open beneath. The outcome is read from the front view, the texts on the
 * screen, the current scene or the requests sent. As following is often animated or changes the
 * scene, the tests settle or wait before they look.
 */
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/MainLayer.h"
#include "game/hud/UIComponent.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/quests/advice/Advice.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/research/ScienceListView.h"
#include "game/texts/items/Bag.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/WorldController.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"

namespace {

using AdviceTest = Story;

TEST_F(AdviceTest, LeadsToResearchUnlessTheAcademyIsBeingBuilt) {
    // A reference, so the state and level set below change the city's own building.
    auto& academy = city().getFunbuildById(city().getItemIdByType(BuildingType::Research));
    openPopup(PromoteInfoView::create(PromoteInfoView::Marches));
    academy.state = BuildingState::Upgrading;
    Advice::of(Advice::Research).follow();
    EXPECT_TRUE(front<PromoteInfoView>());
    academy.state = BuildingState::Idle;
    // Level 0 is the second case in which the advice must stay in front. The exchange keeps the
    // real level, so that it can be put back.
    int level = std::exchange(academy.level, 0);
    Advice::of(Advice::Research).follow();
    EXPECT_TRUE(front<PromoteInfoView>());
    academy.level = level;
    Advice::of(Advice::Research).follow();
    EXPECT_TRUE(front<ScienceListView>());
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

TEST_F(AdviceTest, LeadsBackToWhatThePlayerWasDoing) {
    // These lead into the city or onto the map and leave no view that the Back key could close, so
    // the loop passes over them.
    constexpr Advice::Name inTheScene[] = {Advice::HuntMonsters, Advice::ExploreRelics,       Advice::HuntGoblins,
                                           Advice::Fish,         Advice::CollectFromVillages, Advice::GatherMilitia};
    engine::Ref work = open(engine::make<PopupBaseView>());
    engine::Ref advice = openAsPopup(PromoteInfoView::create(PromoteInfoView::Resources));
    // Runs through the values from 0 to ActivateVip; an advice placed after it in the enum would
    // not be visited.
    for (int name = 0; name <= Advice::ActivateVip; ++name) {
        if (std::ranges::count(inTheScene, name) > 0) continue;
        SCOPED_TRACE(name);
        Advice::of(Advice::Name(name)).follow();
        settle();
        EXPECT_NE(front(), advice);
        press(engine::Key::Back);
        settle();
        // An assertion, since the next round has to start from the same advice view.
        ASSERT_EQ(front(), advice);
    }
    press(engine::Key::Back);
    settle();
    EXPECT_EQ(front(), work);
}

TEST_F(AdviceTest, LeadsToWhatIsForSaleWhenAnItemIsMissing) {
    openAsPopup(PromoteInfoView::create(PromoteInfoView::Items));
    tapAndWait("Go");
    tapText("Other");
    tapText("Veteran's badge");
}

TEST_F(AdviceTest, CallsTheMilitiaWhenTheirHourHasCome) {
    own(server, BuildingType::Iron, 18, 1);
    // With the last minute at 24 * 60 - 1 = 1439, the result does not depend on the time at which
    // the test runs.
    server.player()->dictionary("dataConfig")->dictionary("building_about")->set("k1", "0-1439");  // all day, in minutes
    // Building and hours were changed in the server's records, and the game has to fetch them
    // before it can act on them.
    fetchState();
    int before = world().militiaMan;
    // The second round must show the buttons again but send nothing more, so the count stays at 1.
    for (int times = 1; times <= 2; ++times) {
        openAsPopup(PromoteInfoView::create(PromoteInfoView::Reserves));
        Advice::of(Advice::GatherMilitia).follow();
        hurry(2);
        EXPECT_TRUE(shownCity()->isShowingButtons());
        EXPECT_EQ(sent.count("world.militiaMan.collect"), 1) << "they come once";
    }
    EXPECT_GT(world().militiaMan, before);
}

TEST_F(AdviceTest, SendsNobodyToBuySilver) {
    // Only silver is short here. A tap on its picture has to bring advice without the offer to buy
    // goods.
    openPopup(ConfirmDialogView::create([] { return Shortage{{.silver = 10}, 1}; }, nullptr));
    settle();
    tapPicture("ui_money.png");
    settle();
    ASSERT_TRUE(front<PromoteInfoView>());
    EXPECT_THAT(screen(), testing::Not(testing::Contains(textFor(Text::buyGoods))));
}

TEST_F(AdviceTest, TellsTheLevelThatOpensTalents) {
    player().level = 1;
    Advice::of(Advice::LearnTalents).follow();
    settle();
    EXPECT_THAT(screen(), testing::Contains("Talents open at lord level 2."));
}

TEST_F(AdviceTest, LeadsToASearchOnTheMap) {
    openAsPopup(PromoteInfoView::create(PromoteInfoView::Lord));
    for (auto [advice, kind] :
         {std::pair{Advice::Fish, SearchInfoView::FishingWater}, {Advice::HuntGoblins, SearchInfoView::Goblin}}) {
        Advice::of(advice).follow();
        EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
        // The kind is kept one higher, so a kind of 0 would be stored as 1. The second round
        // already starts on the map, where the first one ended.
        EXPECT_EQ(world().openSearchType, kind + 1);
    }
}

TEST_F(AdviceTest, PointsAtTheVillageOnTheMapAndFromTheCity) {
    // The pointing hand is known by its place in the drawing order, the highest an int can hold.
    auto isHand = [](auto& child) { return child->getLocalZ() == INT_MAX; };
    for (auto* from : {"city", "map"}) {
        openAsPopup(PromoteInfoView::create(PromoteInfoView::Resources));
        Advice::of(Advice::CollectFromVillages).follow();
        EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
        hurry(2);
        auto* village = hud().getNodeByIndex("UI_village");
        EXPECT_TRUE(std::ranges::any_of(village->getChildren(), isHand)) << from;
        EXPECT_FALSE(front<PopupBaseView>());
        // The hand of the first round would otherwise still be there and satisfy the second.
        TaskGuideController::share()->removeTaskGuide();
    }
}

TEST_F(AdviceTest, LeadsToTheTabThatItNames) {
    // This sentence stands on the daily tasks alone, so its count of 1 or 0 tells which tab is
    // open.
    constexpr auto onDailyTasks = "Each task brings points, and points open the chests.";
    for (auto [advice, count] : {std::pair{Advice::SeeDailyTasks, 1}, {Advice::SeeQuests, 0}}) {
        Advice::of(advice).follow();
        settle();
        EXPECT_EQ(std::ranges::count(screen(), onDailyTasks), count);
    }
}

}  // namespace
