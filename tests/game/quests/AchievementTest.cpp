/*
 * Tests achievements, which are grouped into series that show one achievement at a time, and the
 * medals won by climbing them. The fixture logs in without a scene and waits for the list; tests
 * then tell the server of a deed, let a moment pass for its news to arrive, and read the shared
 * controller. Other tests skip the deeds and push or answer with lists of their own. The last two
 * look at the platform's achievement service, which is in use only for one value of analyticID.
 */
#include "engine/scene/Director.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/channel/News.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/quests/News.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/java/Class.h"
#include "host/server/player/Deeds.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;

namespace {

struct AchievementTest : RunningGame {
    AchievementTest() {
        logInWithoutScene();
        // The list comes some time after the log-in. Without this wait the lookups by key in the
        // tests would find nothing.
        passUntil([] { return !achievements().myMedals.empty(); });
    }

    // A series that is not there makes at() throw, where a subscript would quietly add an empty
    // one.
    static AchievementInfo& series(const char* key) { return *achievements().achievements.at(key); }
    void act(const Deed& deed) {
        tellDeed(server, deed);
        pass(0.1f);
    }
    /// The server tells of it, and of all that it brings, before the game's own timer ends the work.
    void growCastle(int level) {
        // Server and game each keep a level of their own, so both have to be raised: the server's
        // for its count of deeds, the game's for what the controller reads.
        ServerCity(server).bestBuilding(BuildingType::Main)->set("level", level);
        act({Deed::BuildingRaised, BuildingType::Main});
        int castle = city().getMaxLvBuildByType(BuildingType::Main);
        city().getFunbuildById(castle).level = level;
        city().updateDataAboutBuild(castle);
        pass(0.1f);
    }
    static void claim(const char* id) {
        achievements().getReward(id);
        pass(0.1f);
    }
};

TEST_F(AchievementTest, ASeriesIsClimbedToItsMedal) {
    auto gold = player().gold;
    EXPECT_EQ(achievements().getMedalComCnt(), 1);
    claim("260022");
    EXPECT_EQ(player().gold, gold + 50);
    // After the claim the series still shows 260022, now in state 2, and moves on to 260023 when
    // the castle reaches level 9.
    EXPECT_EQ(std::pair(series("2").id, series("2").state), std::pair(std::string("260022"), 2))
        << "the next needs a larger castle";

    growCastle(9);
    EXPECT_EQ(series("2").id, "260023");
    claim("260023");
    EXPECT_FALSE(achievements().myMedals["9202"].isGot) << "it is not reached";

    int claimable = achievements().getRewardAchieve();
    act({Deed::SoldiersKilled, 107001, 100'000});
    EXPECT_EQ(achievements().getRewardAchieve(), claimable + 1);
    claim("260023");
    EXPECT_EQ(achievements().myMedals["9202"].level, 3);
    EXPECT_EQ(achievements().getMedalComCnt(), 2);
    EXPECT_THAT(achievements().getMyMedalInfo(), ElementsAre("9201", "9202", "9203"));

    // The medal 9202 has just been won and may be worn. The wish for 9203 must be undone, so that
    // the game and the server both name 9202 again.
    for (auto [wanted, worn] : {std::pair{"9202", "9202"}, {"9203", "9202"}}) {
        state().medalId = wanted;
        achievements().changePlayerMedalId();
        pass(0.5f);
        EXPECT_EQ(state().medalId, worn);
        EXPECT_EQ(server.player()->dictionary("lord")->text("medal"), worn);
    }
}

TEST_F(AchievementTest, ASeriesShowsItsFirstOpenAchievement) {
    // The first two lists differ only in their order, which must not matter. With nothing open the
    // furthest finished one is shown, 260012. The ids 260014, 260015 and "none" neither move the
    // series on nor add an entry, hence the size of 1 below.
    const std::pair<const char*, const char*> cases[] = {
        {R"([{"id": "260011", "state": 2}, {"id": "260012"}, {"id": "260013"}])", "260012"},
        {R"([{"id": "260013"}, {"id": "260012"}, {"id": "260011", "state": 2}])", "260012"},
        {R"([{"id": "260012", "state": 2}, {"id": "260011", "state": 2}])", "260012"},
        {R"([{"id": "260013", "state": 2}, {"id": "260014"}])", "260013"},
        {R"([{"id": "260015"}, {"id": "260011", "state": 2}, {"id": "none"}])", "260011"},
    };
    for (auto [list, shown] : cases) {
        achievements().purgeData();
        deliverPush("push.achieve.complete", fmt::format(R"({{"achieve": {}}})", list));
        EXPECT_EQ(achievements().achievements.size(), 1);
        EXPECT_EQ(series("1").id, shown) << list;
        EXPECT_EQ(posted.count(News::achievementChanged), 1);
    }
}

TEST_F(AchievementTest, AWeeksAchievementBeginsAnewUnlessItWasReached) {
    act({Deed::MonsterBeaten, 1, 49});
    act({Deed::SoldiersTrained, 107001, 5000});
    EXPECT_EQ(series("10").num, 49);
    // A week in seconds. The 49 monsters fall back to 0, while 260138, reached before the week
    // ended, can still be claimed after it.
    skip(7 * 86400);
    pass(0.1f);
    EXPECT_EQ(series("10").num, 0);
    EXPECT_THAT(achievements().getVisbleAchievement(), Contains("10"));
    claim("260138");
    EXPECT_THAT(achievements().completedAchievements, Contains("260138"));
}

TEST_F(AchievementTest, WhereThePlatformHasNoScreensThePlayerReadsSo) {
    state().analyticID = "market_global";
    for (auto open : {&AchievementController::doOpenGooglePlay, &AchievementController::doOpenGooglePlayAchievement}) {
        // A hint left by the first round would satisfy the check of the second.
        popups().removeAllFlyHints();
        open();
        pass(0.1f);
        EXPECT_THAT(textsOn(Director::shared().getRunningScene()), Contains(textFor(Text::cannotBeDoneHere)));
    }
}

TEST_F(AchievementTest, TheStoreHearsOfAchievementsOnceTheyAreKnown) {
    std::vector<std::string> heard;
    // Both methods write into one list, so the order between score and achievements can be checked
    // too.
    java::Class service("com/brask/of/util/MyGooglePlusUtil");
    service.method("unlockAchievements", [&](std::string id) { heard.push_back(id); });
    service.method("submitScore", [&](int score) { heard.push_back(std::to_string(score)); });
    AchievementController::doWhenComplete("260011");
    EXPECT_THAT(heard, ElementsAre()) << "other stores have no such service";

    state().analyticID = "market_global";
    post(News::platformAnswered, boxed("no JSON"));
    // Empties the list, so that the sign-in is answered while no achievement is known. Nothing may
    // be told until the list below has come.
    achievements().purgeData();
    post(News::platformAnswered, boxed(R"({"msgId": "login_sucess_google"})"));
    EXPECT_THAT(heard, ElementsAre());
    answerWith("achieve.ls", R"({"list": [{"id": "260011", "state": 2}, {"id": "260012"}]})");
    achievements().getDataFromServer();
    pass(0.1f);
    // Only 260011 is told, since 260012 comes without a state. The score goes first.
    EXPECT_THAT(heard, ElementsAre("8", "achievement_260011"));
}

}  // namespace
