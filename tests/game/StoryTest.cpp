/*
 * The tests tap rooms and texts in a running city, let time go by, and then check the screen, the
 * client's state and, for wood and gold, the server's own record of the player. Long work is got
 * over by setting the clock forward, and the pass that follows gives the game time to notice.
 * Where a case can't be reached by a few taps, a test first writes to the state or changes the
 * server's answers. Old amounts are read before the first tap, since the checks compare with them.
 */
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/MainLayer.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace BuildingKey;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::StartsWith;

namespace {

struct StoryTest : Story {
    // The reference leads into the client's own map, so a test can also write through it. A key
    // that isn't there makes at() throw.
    static FunBuildInfo& building(int key) { return state().imperialInfo.at(key); }
    /// What he has, as the server knows it.
    int64_t owned(const char* resource) { return server.player()->dictionary("resource")->integer64(resource); }
    /// What the HUD says of the first builders.
    static std::vector<std::string> builders() { return textsOn(hud().m_buildNode); }
};

TEST_F(StoryTest, ABuildingGrowsALevel) {
    auto wood = owned("wood"), price = building(watchtower).wood;
    tapRoom(13);
    tapText("Upgrade");
    EXPECT_THAT(screen(), IsSupersetOf({"Watchtower", "Level 4", "Level 5 brings"}));
    // The first tap opened the popup; this one, inside it, starts the work and closes it.
    tapText("Upgrade");
    EXPECT_EQ(popups().getCurrViewCount(), 0);
    EXPECT_EQ(owned("wood"), wood - price);
    EXPECT_EQ(building(watchtower).state, BuildingState::Upgrading);
    EXPECT_THAT(screen(), Contains("Upgrading"));

    Clock::shared().step(3600);
    pass(5);
    EXPECT_EQ(building(watchtower).level, 5);
    EXPECT_EQ(building(watchtower).state, BuildingState::Idle);
}

TEST_F(StoryTest, AnImpatientFingerReachesNothingBehindTheClouds) {
    tapText("World");
    hurry(2);
    tapText("City");
    // Nothing waits after the tap on City, so these taps, 0.1 seconds apart, fall while the scenes
    // are still changing.
    for (int taps = 0; taps < 3; ++taps) {
        tap(Vec2{320, 600});
        pass(0.1f);
    }
    hurry(2);
    EXPECT_THAT(screen(), Not(Contains("Details"))) << "no room has been chosen";
}

TEST_F(StoryTest, GoldHasTheWorkDoneAtOnce) {
    auto gold = player().gold;
    auto& hall = state().imperialInfo.at(allianceHall);
    // The inner assignment sets the client's time and passes the same 3600 on to the server, so
    // both agree on how long the work takes.
    ServerCity(server).building(hall.uuid)->set("time", hall.time = 3600);  // a short work costs nothing
    tapRoom(1);
    tapText("Upgrade");
    EXPECT_THAT(screen(), IsSupersetOf({"Alliance Hall", "Level 7"}));
    tapText("Upgrade now");
    tapText("Upgrade now");  // yes, for that price
    pass(5);
    EXPECT_THAT(screen(), IsSupersetOf({"Level 8", "Level 9 brings"})) << "the popup offers the next level";
    // No exact price is asked for: less gold shows that something was paid, and the next check
    // that client and server end with the same sum.
    EXPECT_LT(player().gold, gold);
    EXPECT_EQ(player().gold, server.player()->dictionary("user")->integer64("gold"));
}

TEST_F(StoryTest, GoldSpeedsUpWhatHasBegun) {
    auto gold = player().gold;
    EXPECT_THAT(builders(), ElementsAre("Wall", StartsWith("00:24:")));
    tapRoom(3);
    tapText("Speed up");
    tapText("Speed up");  // yes, for that price
    pass(2);
    EXPECT_THAT(builders(), IsEmpty()) << "they are idle";
    EXPECT_EQ(building(wall).level, 8);
    EXPECT_LT(player().gold, gold);
    EXPECT_EQ(player().gold, server.player()->dictionary("user")->integer64("gold"));
}

TEST_F(StoryTest, TheLastMinutesAreFree) {
    auto gold = player().gold;
    // The wall begins with 24 minutes and some seconds to go. After 21 minutes a little over three
    // are left, and the builders offer to finish for nothing.
    Clock::shared().step(21 * 60);
    pass(1);
    EXPECT_THAT(builders(), IsSupersetOf({"Free"}));
    tapText("Free");
    pass(2);
    EXPECT_EQ(building(wall).level, 8);
    EXPECT_EQ(player().gold, gold);
}

TEST_F(StoryTest, ABuildingAtTheEdgeComesIntoSight) {
    auto* city = MainLayer::getInstance();
    auto* tower = city->getBuildById(13);
    // The tower's middle has to start beyond 640, or coming into sight would prove nothing. The
    // tap at 620 meets the part that shows, and 320 is half of 640.
    ASSERT_GT(middleOf(tower).x, 640);
    tap({620, middleOf(tower).y});
    pass(1);
    EXPECT_NEAR(middleOf(tower).x, 320, 5);
    EXPECT_TRUE(city->isShowingButtons());
}

TEST_F(StoryTest, ABubbleDoesWhatItSays) {
    Clock::shared().step(4 * 3600);
    pass(1.1f);
    tapText("Collect taxes");
    pass(1);
    EXPECT_THAT(screen(), Contains("Ready now"));
}

TEST_F(StoryTest, AnEmptyPlaceGetsABuilding) {
    auto power = player().getTotalPower();
    tapRoom(19);
    tapText("Build");
    EXPECT_THAT(screen(), Contains("About this building"));
    tapText("Build");
    EXPECT_EQ(popups().getCurrViewCount(), 0);
    // The place has a key only once something is built there, so it's looked up now and not before
    // the taps.
    int key = city().getBuildIdByPos(19);
    ASSERT_GT(key, 0);
    EXPECT_EQ(building(key).state, BuildingState::Constructing);
    Clock::shared().step(3600);
    pass(5);
    EXPECT_EQ(building(key).level, 1);
    EXPECT_GT(player().getTotalPower(), power);
}

TEST_F(StoryTest, ThePlayerGoesOutIntoTheWorldAndComesBack) {
    tapText("World");
    hurry(2);
    EXPECT_THAT(screen(), Contains("560"));
    tapText("City");
    hurry(2);
    EXPECT_EQ(scenes().currentSceneId, SceneController::City);
}

TEST_F(StoryTest, NothingBehindTheBarsCanBeTapped) {
    // The second place is reckoned from the window's height, so it keeps its distance from that
    // edge in a taller window.
    Vec2 betweenBagAndAlliance{228, 60}, besidePower{425, Director::shared().getWinSize().height - 60};
    for (auto place : {betweenBagAndAlliance, besidePower}) {
        tap(place);
        EXPECT_FALSE(MainLayer::getInstance()->isShowingButtons());
    }
}

TEST_F(StoryTest, ALargerCastleNamesWhatItOpens) {
    building(castle).level = 7;
    queues().showHintByType(castle, 1);
    auto isTold = [] { return std::ranges::count(screen(), "You can build: War Hall") > 0; };
    // Looks once a second, ten times at most, and stops as soon as the news is there.
    for (int second = 0; second < 10 && !isTold(); ++second) pass(1);
    EXPECT_TRUE(isTold());
}

TEST_F(StoryTest, WhatIsMissingIsNamedAndChangesNothing) {
    tapRoom(0);
    tapText("Upgrade");
    EXPECT_THAT(screen(), Contains("Wall Level 8"));
    tapText("Upgrade");
    tapText("Upgrade now");
    // An upgrade that starts leaves no view open; here the popup is still there after both taps.
    EXPECT_EQ(popups().getCurrViewCount(), 1) << "neither button does anything";
    EXPECT_EQ(building(castle).state, BuildingState::Idle);
}

TEST_F(StoryTest, ARefusalIsReadAndTakenBack) {
    server.on("build.upgrade", [](const Dictionary&, Reply& reply) { reply.refuse(Text::notEnoughGold); });
    auto food = state().resourceInfo.food;
    tapRoom(1);
    tapText("Upgrade");
    tapText("Upgrade");
    pass(1);
    EXPECT_THAT(screen(), Contains("You don't have enough gold."));
    EXPECT_EQ(building(allianceHall).level, 7);
    EXPECT_EQ(building(allianceHall).state, BuildingState::Idle);
    // More food than before is allowed; the check fails only if the price stayed taken.
    EXPECT_GE(state().resourceInfo.food, food);
}

TEST_F(StoryTest, EachBuildingIsAnnouncedWithWhatItOpens) {
    own(server, BuildingType::Barracks, city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Barracks)).pos, 5);
    fetchState();
    // Looked up again, because the state has just been fetched anew with the level 5 barracks in
    // it.
    int barracks = city().getMaxLvBuildByType(BuildingType::Barracks);
    auto isTold = [](std::string_view text) { return [=] { return std::ranges::count(screen(), text) > 0; }; };
    skip(3600);  // the wall stands
    for (auto* news : {"Barracks Level 6 is ready.", "Barracks Level 7 is ready."}) {
        ASSERT_TRUE(city().startUpFunBuild(barracks, 0, false, 0));
        settle();
        // One second more than the work takes, asked anew in each round because the level has
        // changed.
        skip(building(barracks).secondsOfWork() + 1);
        EXPECT_TRUE(passUntil(isTold(news))) << news << ", but sees " << testing::PrintToString(screen());
    }
    EXPECT_TRUE(
        passUntil([] { return std::ranges::any_of(screen(), [](auto& text) { return text.starts_with("You can train"); }); }));
}

TEST_F(StoryTest, ACastleNamesAlsoWhatStandsInItsCellarAndWhatNeedsMore) {
    // A building he already has would not be news, so these three are taken away first.
    for (int type : {BuildingType::Iron, BuildingType::Forge, BuildingType::Forts})
        state().imperialInfo.erase(city().getMaxLvBuildByType(type));
    struct Case {
        int level, type;
        const char* news;
    };
    for (auto [level, type, news] : {Case{7, BuildingType::Iron, "You can build: Forge, Iron Mine"},
                                     Case{5, BuildingType::Forts, "You can build: Trap Workshop"}}) {
        // One level lower, the castle must already promise the building: at 6 the list for the
        // next level holds the Iron Mine, and at 7 the announcement names it.
        building(castle).level = level - 1;
        EXPECT_EQ(std::ranges::count(city().getAllNextLVCanLockBuild(), type), 1) << "the upgrade promises it";
        building(castle).level = level;
        queues().showHintByType(castle, 0);
        EXPECT_TRUE(passUntil([news = news] { return std::ranges::count(screen(), news) > 0; })) << news;
    }
}

}  // namespace
