/*
 * Checks what a step in building or upgrading needs, what it costs in gold to make up for what is
 * missing, and whether it can start or be finished at once. The fixture gives the player some wood
 * and food and one idle queue; a test then describes a building and reads the BuildingStep
 * computed from it.
 */
#include "game/buildings/BuildingStep.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/Prices.h"
#include "game/items/ToolController.h"
#include "tests/game/StateTest.h"

using testing::ElementsAre;

namespace {

struct BuildingStepTest : StateTest {
    BuildingStepTest() {
        state().resourceInfo.wood = 300;
        state().resourceInfo.food = 1000;
        // The last number is the seconds for which the queue is still busy, so this one is free.
        addQueue(1, QueueType::Building, 0);
    }

    void addItem(int id, int count, float price) {
        auto& item = toolOf(id);
        item.setCNT(count);
        item.price = price;
    }
    static std::vector<int> kinds(const BuildingStep& step) {
        std::vector<int> kinds;
        for (auto& requirement : step.requirements) kinds.push_back(requirement.kind);
        return kinds;
    }

    FunBuildInfo building;
};

TEST_F(BuildingStepTest, PricesWhatIsMissing) {
    building.wood = 500;
    building.food = 1000;
    // Item 200370 lacks 2 of 3 and 200371 lacks 2 of 4, at 2.5 gold each, which makes 5 + 5. Of
    // 200372 nothing is missing, so its price of 99 must not appear.
    building.item = "200370;3|200371;4|200372;1";
    addItem(200370, 1, 2.5f);
    addItem(200371, 2, 2.5f);
    addItem(200372, 1, 99);
    BuildingStep step(building);
    EXPECT_EQ(step.missing.wood, 200);
    EXPECT_EQ(step.missing.food, 0);
    EXPECT_EQ(step.missingGold, CCCommonUtils::getResGlodByType(Resource::Wood, 200) + 5 + 5);
    EXPECT_EQ(step.instantGold, step.missingGold) << "work that takes no time costs none";
    EXPECT_TRUE(step.canStart && step.canFinishAtOnce);
    // Requirements that are met are listed as well, such as the food here.
    EXPECT_THAT(kinds(step), ElementsAre(Requirement::Resource, Requirement::Resource, Requirement::Item, Requirement::Item,
                                         Requirement::Item));
}

TEST_F(BuildingStepTest, LeavesTheLastMinutesOfTheWorkForFree) {
    state().freeSpdT = 300;
    building.time = 300;
    EXPECT_EQ(BuildingStep(building).instantGold, 0);
    // The last 300 seconds are free, so 4,000 seconds cost as much as 3,700.
    building.time = 4000;
    EXPECT_EQ(BuildingStep(building).instantGold, CCCommonUtils::getGoldByTime(3700));
    building.type = BuildingType::Village;
    EXPECT_EQ(BuildingStep(building).instantGold, 0) << "it is founded at once";
}

TEST_F(BuildingStepTest, WaitsForAQueue) {
    // Takes the place of the idle queue with the same id. Both are busy now, and the step names
    // the one that is free sooner, after 60 seconds and not 900.
    addQueue(1, QueueType::Building, 900);
    addQueue(2, QueueType::Building, 60);
    BuildingStep step(building);
    EXPECT_EQ(step.queueId, 2);
    EXPECT_FALSE(step.canStart);
    EXPECT_TRUE(step.canFinishAtOnce) << "gold needs no queue";
    EXPECT_THAT(kinds(step), ElementsAre(Requirement::Queue));
    // A village does not wait for a queue.
    building.type = BuildingType::Village;
    EXPECT_TRUE(BuildingStep(building).canStart);
}

TEST_F(BuildingStepTest, NeedsOtherBuildingsWhateverIsPaid) {
    // The castle of level 8 meets the first need. For the second no building exists, and gold does
    // not replace it.
    building.building = "400000;8|402000;7";
    auto& castle = state().imperialInfo[BuildingKey::castle];
    castle.type = BuildingType::Main;
    castle.level = 8;
    castle.state = BuildingState::Idle;
    BuildingStep step(building);
    EXPECT_FALSE(step.canStart || step.canFinishAtOnce);
    EXPECT_TRUE(step.requirements[0].isMet());
    EXPECT_FALSE(step.requirements[1].isMet());
    EXPECT_EQ(step.requirements[1].buildingToGrow(), 0) << "there is no wall to go to";
}

}  // namespace
