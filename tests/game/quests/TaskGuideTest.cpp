/*
 * Tests how the target text of a quest is read, and how the player is led to it: into a room of
 * the castle, onto the world map, or to an entry in an open view. goToQuestTarget sets him on his
 * way, time is hurried on, and the test then looks for the pointing hand on a button, in a view or
 * in the whole scene. The hand is known only by its drawing order, so the helpers take a child
 * with the topmost z-order for it.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/MainLayer.h"
#include "game/castle/popups/RoomMake.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideTargets.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"
#include "host/server/people/Lords.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"
#include "tests/game/world/TileTaps.h"

#include <set>

using namespace engine;

namespace {

using enum TaskGuideController::Kind;

constexpr int toBuilding = 2, toWorld = 3;  // the "gotype" of a quest

TaskGuideController& guide() { return *TaskGuideController::share(); }

// Looks at direct children only. A null node counts as having no hand.
bool hasHand(const Node* node) {
    return node && std::ranges::any_of(node->getChildren(), [](auto& child) { return child->getLocalZ() == INT_MAX; });
}

/// Whether the hand lies on the node, or on anything within.
bool holdsHand(const Node* node) {
    // The node must not be null here: hasHand bears it, but the children are read right after.
    return hasHand(node) || std::ranges::any_of(node->getChildren(), [](auto& child) { return holdsHand(child.get()); });
}

struct TaskGuideTest : Story {};

TEST_F(TaskGuideTest, TargetsAreToldApart) {
    state().imperialInfo.erase(city().getMaxLvBuildByType(BuildingType::Hospital));
    const struct {
        const char* target;
        // What a row leaves out is expected to be 0. As the rows go through one shared guide, a
        // target must also clear what the one before has set: "3|107005" leaves the item 107005
        // behind, and "-1|107005" has to bring it back to 0.
        int kind, level = 0, item = 0, type = 0;
    } cases[] = {
        {"", nothing},
        {"WaterFish", Fishing, 1},
        {"3|107005", Training, 0, 107005},
        {"-1|107005", nothing},
        {"9603", Monster, 3},
        {"90013", Relic, 1},
        {"432000", Village, 0, 0, 432000},
        {"2601002", Campaign},
        {"400000", Upgrade},
        {"405000", Construction},
        {"InvestigationOfCrimes", Scouting},
        {"401000|401000", Strengthening},
        {"411000|700100", Research, 0, 0, 700100},
        {"415000", nothing},
    };
    for (auto& each : cases) {
        guide().getTypeByEnum(each.target);
        EXPECT_EQ(std::tuple(guide().target, guide().guideLevel, guide().targetItemId, guide().targetBuildType),
                  std::tuple(each.kind, each.level, each.item, each.type))
            << each.target;
    }
}

TEST_F(TaskGuideTest, AQuestLeadsToTheSearchAndAnotherBackToARoomWhereTheHandStaysTenSeconds) {
    guide().goToQuestTarget(1, toWorld, "9602");
    hurry(3);
    ASSERT_TRUE(WorldMapView::instance());
    EXPECT_EQ(world().openSearchType, 1);

    guide().goToQuestTarget(BuildingType::Barracks, toBuilding, "C_SORIDE");
    hurry(5);
    ASSERT_TRUE(shownCity());
    auto* button = shownCity()->getBuildNameById(BuildingType::Barracks, "workBtn");
    EXPECT_TRUE(hasHand(button));
    // The hand was there after five seconds at the latest, so ten more are sure to be past its
    // time.
    hurry(10);
    EXPECT_FALSE(hasHand(button));
}

TEST_F(TaskGuideTest, AQuestForCertainSoldiersOrItemsPointsAtThem) {
    // Walks the way first and returns the highest building of the type. The view is created for it
    // only afterwards, when the guide already knows the item to point at.
    auto follow = [](int type, const char* target) {
        guide().goToQuestTarget(type, toBuilding, target);
        hurry(3);
        return city().getMaxLvBuildByType(type);
    };
    open(ProductionSoldiersView::create(follow(BuildingType::Barracks, "401000|107002")));
    EXPECT_TRUE(holdsHand(front()));
    open(RoomMake::create(follow(BuildingType::Alchemist, "403000|200202")));
    EXPECT_TRUE(holdsHand(front()));
}

struct NewcomerGuideTest : Story {
    NewcomerGuideTest() : Story(newcomer) {}
};

TEST_F(NewcomerGuideTest, AQuestForANewBuildingLeadsToARoomWhereItCanBeBuilt) {
    for (auto [type, name] : {std::pair{BuildingType::Hospital, "Hospital"}, {BuildingType::Storehouse, "Storehouse"}}) {
        guide().goToQuestTarget(type, toBuilding, std::to_string(type));
        hurry(3);
        // The button is sought with the id 0, as the building that the quest wants has no id
        // before it is built.
        auto* button = shownCity()->getBuildNameById(0, "upgradeBtn");
        ASSERT_TRUE(hasHand(button)) << name;
        tap(button);
        hurry(1);
        EXPECT_THAT(screen(), testing::Contains(name));
    }
}

TEST_F(TaskGuideTest, EachQuestForWorkInARoomEndsWithTheHandOnItsButton) {
    // Several quests may share a room and a target; the set has each such way walked once.
    std::set<std::pair<int, std::string>> ways;
    for (auto& [id, object] : *groupFor("quest"))
        if (auto* row = CCCommonUtils::castDict(object); row->integer("gotype") == toBuilding)
            ways.emplace(row->integer("go"), row->text("goTaskGuide"));
    // Without any ways the loop below would pass and prove nothing.
    ASSERT_FALSE(ways.empty());
    skip(3 * 3600);  // all work is done
    for (auto& [type, target] : ways) {
        if (target == "400000" || target == std::to_string(type)) continue;  // any room can be upgraded
        guide().goToQuestTarget(type, toBuilding, target);
        hurry(3);
        EXPECT_TRUE(hasHand(shownCity()->getBuildNameById(type, "workBtn"))) << type << " " << target;
    }
}

TEST_F(TaskGuideTest, TheTaskToSignInPointsAtTheSignIn) {
    guide().goToQuestTarget(BuildingType::Tavern, toBuilding, "SignIn");
    hurry(3);
    auto* layer = MainLayer::getInstance();
    EXPECT_TRUE(hasHand(layer->getBuildNameById(BuildingType::Tavern, "daySignBtn")));
    EXPECT_FALSE(hasHand(layer->getBuildNameById(BuildingType::Tavern, "spareBtn")));
    showOwnMap();
    hurry(3);
    ASSERT_TRUE(WorldMapView::instance());
    EXPECT_FALSE(holdsHand(Director::shared().getRunningScene())) << "nothing on the map has to do with it";
}

TEST_F(TaskGuideTest, TheTaskToScoutPointsAtTheScoutsOfOtherCitiesUntilSomeAreSent) {
    guide().goToQuestTarget(0, toWorld, "InvestigationOfCrimes");
    hurry(3);
    ASSERT_TRUE(WorldMapView::instance());
    // The map itself shows no hand. The player chooses a city first, and the hand then lies in the
    // menu of its tile.
    EXPECT_FALSE(holdsHand(Director::shared().getRunningScene()));
    auto menuAt = [&](const char* lord) {
        tapTile(lordOf(server, lord)->point);
        return WorldMapView::instance()->panels().getMenu();
    };
    // The hand comes at one city and then at another, so looking at a menu does not use it up.
    // Sending the scouts does.
    EXPECT_TRUE(holdsHand(menuAt(baldur)));
    auto* menu = menuAt(alruna);
    ASSERT_TRUE(holdsHand(menu));
    tapAndWait(menu->getButtonByState(TileButtonState::Scout));
    // This question comes only at times, so it is answered if it is there.
    if (front<YesNoDialog>()) tapText("Confirm");
    tapAndWait("Send scouts");
    ASSERT_EQ(sent.count("world.march"), 1);
    EXPECT_FALSE(holdsHand(menuAt(baldur)));
}

TEST_F(TaskGuideTest, TheTaskToHealPointsAtTheHealing) {
    skip(3 * 3600);
    auto* task = rowFor("2860013");
    // Room, way and target come from the quest's own row, so that the data are tested along with
    // the guide.
    guide().goToQuestTarget(task->integer("go"), task->integer("gotype"), task->text("goTaskGuide"));
    hurry(3);
    EXPECT_TRUE(hasHand(shownCity()->getBuildNameById(BuildingType::Hospital, "workBtn")));
}

TEST_F(TaskGuideTest, TheWayToARoomTakesNothingThere) {
    pass(1.1f);
    // Something must lie ready in the embassy, or it would prove nothing that no al.helpall is
    // sent.
    ASSERT_TRUE(shownCity()->getRoomByType(BuildingType::Embassy)->goods);
    guide().goToUpgrade(BuildingType::Embassy);
    hurry(3);
    EXPECT_EQ(sent.count("al.helpall"), 0);
    EXPECT_TRUE(hasHand(shownCity()->getBuildNameById(BuildingType::Embassy, "upgradeBtn")));
}

}  // namespace
