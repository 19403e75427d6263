/*
 * Plays the old buildings' ring, bubbles and building list in a city, after three tests of plain
 * rules that need no fixture. Most stories open a BuildingYard for a key or a place, tap its node
 * or a button of its ring, let time pass and then compare the city's data, the gold and the
 * screen. The yard has to be opened first, since node, ring and layers are reached through it.
 */
#include "engine/widgets/ControlButton.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/legacy/buildings/popups/BuildListView.h"
#include "game/legacy/buildings/popups/UpgradeRules.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Story.h"
#include "tests/game/legacy/BuildingYard.h"
#include "tests/game/ui/Reading.h"

using namespace engine;

TEST(OldBuildingRules, LooksFollowTheLevel) {
    // The stage is not the number of thresholds reached: level 12 has passed 5 and 10 and gets
    // stage 3, level 20 has passed all three and gets 5. Without thresholds it stays at 1.
    for (auto [level, stage] : {std::pair{5, 1}, {12, 3}, {20, 5}})
        EXPECT_EQ(BuildingNode::artStage({"5", "10", "15"}, level), stage);
    EXPECT_EQ(BuildingNode::artStage({}, 20), 1);
}

TEST(OldBuildingRules, TheCameraMakesRoomForTheRing) {
    struct Case {
        Vec2 seen;
        float scale;
        Vec2 target;
    };
    // The axes are judged apart: at scale 2 the point {300, 600} gets a new x of 320 while y stays
    // 0. The first case has room enough and yields zero for both.
    for (auto& [seen, scale, target] :
         {Case{{320, 500}, 1, {0, 0}}, {{100, 100}, 1, {228, 314}}, {{600, 950}, 1, {412, 810}}, {{300, 600}, 2, {320, 0}}})
        EXPECT_EQ(BuildingNode::IsNeedMove(seen, scale, {640, 960}), target);
}

TEST(OldBuildingRules, LimitsAndUnlocks) {
    // Castle 4 reaches only "1;2" and gets 2, castle 5 also reaches "5;4" and gets 4, and castle 0
    // reaches neither and keeps the default 9. The lone "7" has no limit beside it and changes
    // none of these.
    for (auto [castle, limit] : {std::pair{0, 9}, {4, 2}, {5, 4}})
        EXPECT_EQ(BuildListView::limitOf(9, "5;4|1;2|7", castle), limit);
    // The level itself still counts, so 2 finds the entry "2,c". Level 3 looks ahead to 5 and gets
    // two ids, and beyond the last entry there is nothing.
    for (auto [level, ids] : {std::pair{2, 1u}, {3, 2u}, {6, 0u}})
        EXPECT_EQ(UpgradeRules::nextUnlocks("5,a,b|2,c|5,d", level).ids.size(), ids);
}

class OldBuildings : public Story {
protected:
    using Story::Story;

    // Leaves the yard set for the rest of the test; the long wait at the end gives the ring time
    // to open.
    void tapBuilding(int keyOrPlace) {
        yard = BuildingYard::open(keyOrPlace);
        pass(0.1f);
        tap(yard->node);
        pass(1.5f);
    }

    // Null until a test opens a yard, by tapBuilding or directly; the fixture does not delete it.
    BuildingYard* yard = nullptr;
};

struct OldBuildingsOfNewcomer : OldBuildings {
    OldBuildingsOfNewcomer() : OldBuildings(newcomer) {}
};

TEST_F(OldBuildings, AnUpgradeBeginsInTheRingAndEndsInTheBubbleAndNothingRemains) {
    int key = roomToUpgrade(), level = BuildingGround::ofCity().building(key).level;
    tapBuilding(key);
    tap(yard->ring->getGuideNode("up"));
    pass(1);
    tapText("Upgrade");
    pass(1);
    ASSERT_EQ(BuildingGround::ofCity().building(key).state, BuildingState::Upgrading);
    yard->node->setTime(60, false);

    auto* queue = queues().findWorkOn(key);
    // Stops 10 seconds before the end, so that work is still running when the bubble is tapped.
    // The lower bound of 0 keeps the clock from being sent backwards when less than that is left.
    skip(std::max<double>(queue->updateTime - gameTime() - 10, 0));
    ASSERT_TRUE(yard->node->getGuideNode("cd"));
    tap(yard->node->getGuideNode("cd"));
    pass(2);
    EXPECT_EQ(BuildingGround::ofCity().building(key).level, level + 1);

    yard->node->onBuildDelete();
    // Two layers must be empty after the deletion, while the middle one keeps a single child that
    // has to be empty itself.
    EXPECT_EQ(yard->layers[0]->getChildrenCount() + yard->layers[2]->getChildrenCount(), 0u);
    ASSERT_EQ(yard->layers[1]->getChildrenCount(), 1u);
    EXPECT_EQ(yard->layers[1]->getChildren().front()->getChildrenCount(), 0u);
}

TEST_F(OldBuildings, WorkThatHasBecomeFreeWhileThePlayerWasAskedCostsNothing) {
    int key = roomToUpgrade();
    auto& building = city().getFunbuildById(key);
    // One assignment sets the duration on both sides; server and game would otherwise disagree
    // about when the work ends.
    ServerCity(server).building(building.uuid)->set("time", building.time = 7200);
    ASSERT_TRUE(city().startUpFunBuild(key, 0, false, 0));
    hurry(0.5f);
    int level = building.level;
    yard = BuildingYard::open(key);
    yard->onShowBtnsView({320, 500}, key);
    pass(1);
    tap(yard->ring->getGuideNode("cd"));
    pass(0.5f);
    Ref<YesNoDialog> question = front<YesNoDialog>();
    ASSERT_TRUE(question);

    // Leaves one second less than the free span: with 7200 seconds to go and a span of 300 it
    // skips 6901 and 299 remain. The dialog was opened before that, when the work still had a
    // price.
    skip(building.workEndTime - double(gameTime() + state().freeSpdT) + 1);
    // With no gold left, the work can end only if the price is worked out anew on confirming.
    player().gold = 0;
    question->keypressedBtnOk();
    hurry(0.5f);
    EXPECT_TRUE(sent.has("queue.ccd", R"({"isGold": 0})"));
    EXPECT_EQ(city().getFunbuildById(key).level, level + 1);
}

TEST_F(OldBuildings, WorkEndsForThePriceThatTheRingShows) {
    for (auto [building, queue] :
         {std::pair{BuildingType::Hospital, QueueType::Healing}, {BuildingType::Research, QueueType::Research}}) {
        int key = keyOfType(building);
        yard = BuildingYard::open(key);
        yard->onShowBtnsView({320, 500}, key);
        pass(1);
        auto gold = player().gold;
        // Read before the tap, because the price is checked against the gold that is really taken:
        // a drop from 1000 to 880 needs a text for 120 on the ring.
        auto shown = textsOn(yard->ring);
        tap(yard->ring->getGuideNode("cd"));
        pass(0.5f);
        ASSERT_TRUE(front<YesNoDialog>());
        front<YesNoDialog>()->keypressedBtnOk();
        hurry(0.5f);
        EXPECT_EQ(queues().getQueueNumByType(queue), 0);
        EXPECT_THAT(shown, testing::Contains(CC_CMDITOA(gold - player().gold)));
    }
}

TEST_F(OldBuildings, TheRingGoesWithItsBuilding) {
    int key = keyOfType(BuildingType::Food);
    tapBuilding(key);
    ASSERT_TRUE(yard->ring->isVisible());
    // Nothing is posted about the loss, so the ring has to notice by itself that its entry is
    // gone.
    state().imperialInfo.erase(key);
    pass(1.1f);
    EXPECT_FALSE(yard->ring->isVisible());
}

TEST_F(OldBuildingsOfNewcomer, AFreePlaceIsBuiltOn) {
    tapBuilding(19);
    // "Build" is tapped twice, as the first tap only leads to the next view and the second begins
    // the work.
    tapText("Build");
    pass(1);
    tapText("Build");
    pass(1);
    EXPECT_GT(city().getBuildIdByPos(19), 0);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(OldBuildingsOfNewcomer, OnlyAQuestForBarracksOrASawmillLeadsToItsBuilding) {
    auto* quest = quests().getRecommendQuest();
    constexpr int firstBarracks = 2100201, sawmill = 2101401, joinAlliance = 2102601;
    const std::pair<int, const char*> cases[] = {
        {firstBarracks, Text::chooseBarracksFromList}, {sawmill, Text::chooseSawmillFromList}, {joinAlliance, nullptr}};
    // An advice of nullptr marks a quest that must not interfere: the build button stays enabled.
    // The other two quests disable it for the forge, which is not what they ask for, and show
    // their advice.
    for (auto [id, advice] : cases) {
        quest->parse(rowFor(id));
        quest->order = 1;
        auto* list = BuildListView::create(19);
        openFullView(list);
        hurry(2);
        // The returned node is dropped; the call is made for its effect on the list, before the
        // build button is looked at.
        list->getGuideNode(std::to_string(BuildingType::Forge));
        EXPECT_EQ(dynamic_cast<ControlButton*>(list->getGuideNode("build"))->isEnabled(), !advice) << id;
        if (advice) EXPECT_THAT(screen(), testing::Contains(textFor(advice)));
        list->goBack();
        hurry(1);
    }
}

TEST_F(OldBuildings, AFarmIsBoostedForGold) {
    int key = keyOfType(BuildingType::Food);
    auto gold = player().gold;
    tapBuilding(key);
    tapPicture("icon_jiasu.png");
    pass(0.5f);
    tapText("Confirm");
    pass(1);
    EXPECT_EQ(player().gold, gold - 40);
    // The boost lasts a day, 86400 seconds; the tolerance covers the time that passes after the
    // confirmation.
    EXPECT_NEAR(BuildingGround::ofCity().building(key).effectTime - gameTime(), 86400, 5);
}
