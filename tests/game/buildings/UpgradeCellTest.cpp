/*
 * Checks the rows of a price list, which tell what an upgrade needs, whether the player has it and
 * how to get the rest. Each test makes a row for one requirement and reads its texts or its
 * layout. The fixture fixes the stores at known amounts, and the expected texts rest on them. The
 * last two tests change the state behind a row's back and let time pass, so that the row has to
 * notice by itself.
 */
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/upgrade/BuildResCell.h"
#include "game/buildings/upgrade/UpgradeCell.h"
#include "game/buildings/upgrade/UpgradeCellNew.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using testing::ElementsAre;

namespace {

constexpr int woodItem = 200401, wallQueue = 1101;

/// The rows of a price list, read by a player who has 300 wood and one item.
struct UpgradeCellTest : RunningGame {
    // The log-in comes first because it brings the player's own stores, which would replace these
    // amounts.
    UpgradeCellTest() {
        logIn();
        state().resourceInfo.wood = 300;
        toolOf(woodItem).setCNT(1);
    }
    // The row joins the running scene, which keeps it alive and lets it update as time passes. The
    // pointer returned does not own it.
    template <class Cell = UpgradeCell>
    Cell* show(const Requirement& requirement, bool compact = false) {
        auto* cell = Cell::create(requirement.kind, requirement.id, requirement.amount, compact);
        engine::Director::shared().getRunningScene()->addChild(cell);
        return cell;
    }
};

TEST_F(UpgradeCellTest, TellsWhatIsMissingAndHowToGetIt) {
    // With 300 wood a need of 1,500 is short and offers a way to get more, while a need of exactly
    // 300 is met. A castle of level 8 is enough and one of level 10 is not. A gain is no need, so
    // it never counts as fulfilled.
    struct Case {
        Requirement requirement;
        bool compact;
        std::vector<std::string> texts;
        bool isFulfilled = false;
    } cases[] = {
        {{Requirement::Resource, Resource::Wood, 1500}, false, {"1,500", "Get more"}},
        {{Requirement::Resource, Resource::Wood, 1500}, true, {"300", "/1,500", "Get more"}},
        {{Requirement::Resource, Resource::Wood, 300}, true, {"300", "/300"}, true},
        {{Requirement::Item, woodItem, 3}, false, {"1,000 wood", "1", "/3", "Get more"}},
        {Requirement::ofBuilding(BuildingType::Main, 10), false, {"Castle Level 10", "Go there"}},
        {Requirement::ofBuilding(BuildingType::Main, 10), true, {"Castle Level 10"}},
        {Requirement::ofBuilding(BuildingType::Main, 8), false, {"Castle Level 8"}, true},
        {{Requirement::Gain, Requirement::combat, 20}, false, {"+20"}},
    };
    for (auto& [requirement, compact, texts, isFulfilled] : cases) {
        auto* cell = show(requirement, compact);
        EXPECT_EQ(textsOn(cell), texts);
        EXPECT_EQ(cell->isFulfilled(), isFulfilled) << texts.front();
        // The newer row has to reach the same verdict, though its texts are not compared.
        EXPECT_EQ(show<UpgradeCellNew>(requirement, compact)->isFulfilled(), isFulfilled);
    }
}

TEST_F(UpgradeCellTest, ALargeGainEndsBeforeTheHelp) {
    // A long value and a long increase take up the most room. Labels and button share a parent, so
    // their boxes are in the same coordinates and can be compared directly.
    auto* row = BuildResCell::create(
        {.name = "Taxes per collection", .value = 1'234'567, .increase = "+123,456", .kind = BuildResCell::Row::Capacity});
    auto* help = firstOf<engine::ControlButton>(row);
    ASSERT_TRUE(help);
    for (auto& part : help->getParent()->getChildren())
        if (auto* label = dynamic_cast<engine::Label*>(part.get()))
            EXPECT_LE(label->getBoundingBox().maxX(), help->getBoundingBox().minX()) << label->getString();
}

TEST_F(UpgradeCellTest, FollowsTheStoresAndTellsItOnce) {
    auto* cell = show({Requirement::Resource, Resource::Wood, 500}, true);
    // Forgets the news of the log-in and of the row's own making, so that only what follows is
    // counted.
    posted.clear();
    pass(1.1f);
    EXPECT_EQ(posted.count(News::buildingsChanged), 0);
    // Exactly the amount needed. The pause afterwards is long enough for a second-by-second update
    // to come round twice, and still only one post is allowed.
    state().resourceInfo.wood = 500;
    pass(2.1f);
    EXPECT_THAT(textsOn(cell), ElementsAre("500", "/500"));
    EXPECT_EQ(posted.count(News::buildingsChanged), 1);
}

TEST_F(UpgradeCellTest, AQueueCountsDownAndLeaves) {
    // The row removes itself at the end, so the test has to hold it; otherwise asking for its
    // parent could touch a deleted object.
    CCSafeObject<UpgradeCell> cell = show({Requirement::Queue, Requirement::Queue, wallQueue});
    auto before = textsOn(cell);
    pass(1.1f);
    EXPECT_NE(textsOn(cell), before);
    // The end is moved while the row is shown, so the row must read it from the queue each time
    // instead of counting down from a remembered one.
    state().allQueuesInfo[wallQueue].updateTime = double(gameTime()) + 2;
    pass(2.1f);
    EXPECT_FALSE(cell->getParent());
}

}  // namespace
