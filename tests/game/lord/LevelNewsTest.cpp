/*
 * Checks that the news of a gained level reaches the player once and at a fit moment. A level
 * comes by push or with a state fetched anew; its news waits while a report, a replay or a change
 * of scene is in the way, and levels that pile up are told together. The tests open the report
 * before the level arrives, so that the news has something to wait for.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/skills/LevelupGift.h"
#include "game/lord/UserUpgradeView.h"
#include "game/mail/MailOpening.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/texts/lord/Lord.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/world/WorldTravel.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/battle/Reports.h"

using namespace engine;
using testing::IsSupersetOf;

namespace {

struct LevelNewsTest : Story {
    // Only the game hears of this level; the server's own record keeps the old one unless a test
    // sets it as well.
    void reachLevel(int level) { deliverPush("push.user.update", fmt::format(R"({{"level": {}}})", level)); }
    static bool isTold() { return front<UserUpgradeView>(); }
    static void openReport() {
        MailOpening::openMailReadPop("mail_5");
        settle();
    }
};

TEST_F(LevelNewsTest, WaitUntilTheReplayThatAReportLeadsToIsOver) {
    openReport();
    reachLevel(15);
    tapText("Replay");
    ASSERT_TRUE(passUntil(Reports::shownReplay));
    hurry(3);
    EXPECT_FALSE(isAnyViewOpen());
    press(Key::Back);
    hurry(2);
    press(Key::Back);  // closes the report, which is there again
    EXPECT_TRUE(passUntil(isTold));
}

TEST_F(LevelNewsTest, AreNotLostWithTheSceneThatIsLeft) {
    openReport();
    reachLevel(15);
    openWorldTile(123456);  // as the report's coordinates do
    ASSERT_TRUE(passUntil(isInWorld));
    EXPECT_TRUE(passUntil(isTold));
    popups().removeAllPopupView();

    scenes().gotoScene(SceneController::City);
    // The way to the city has begun but the world is still on show, so the level arrives between
    // two scenes and must be told in the second.
    reachLevel(16);
    EXPECT_TRUE(isInWorld());
    ASSERT_TRUE(passUntil(isInCity));
    EXPECT_TRUE(passUntil(isTold)) << "reached while the clouds closed";
}

TEST_F(LevelNewsTest, TellWhatAllLevelsHaveBroughtOfWhichHeHasNotHeard) {
    openReport();
    // One level brings "+2", as the last test shows, so three levels told together must read "+6",
    // under the highest level reached.
    for (int level : {15, 16, 17}) reachLevel(level);
    popups().removeAllPopupView();
    ASSERT_TRUE(passUntil(isTold));
    EXPECT_THAT(screen(), IsSupersetOf({"17", "+6"}));
}

TEST_F(LevelNewsTest, AreReadAlsoWhenThoseOfTheServerWereLost) {
    userOf(server).set("level", 15);
    fetchState();
    EXPECT_TRUE(passUntil(isTold));
    popups().removeAllPopupView();
    fetchState();
    hurry(1);
    EXPECT_FALSE(isTold());
}

TEST_F(LevelNewsTest, AreReadAfterTheGameHasEndedBeforeTheirMoment) {
    openReport();
    userOf(server).set("level", 15);
    reachLevel(15);
    // The first start tells the news and the second must not: what was told has to be remembered
    // beyond the end of the game.
    for (bool areDue : {true, false}) {
        restartApp(*this, 60);
        logInWithoutScene(rowena);
        enterScene(SceneController::City);
        EXPECT_EQ(passUntil(isTold), areDue);
    }
}

TEST_F(LevelNewsTest, AreCelebratedAndTheirSharingEnds) {
    state().shareConfig["level_up"] = parseJsonDictionary(
        R"({"ON": 1, "name": "107088", "caption": "107088", "linkDescription": "107087"})");
    server.on("test.gain", [this](auto&, Reply&) {
        // Grants one point more than is missing to the next level: with 40 of 100 that would be
        // 100 - 40 + 1 = 61.
        grant(server, *listOf({rewardOf(Resource::Experience, player().maxExp - player().exp + 1)}));
    });
    deliver(new CommandBase("test.gain"));
    tap({320, 568});
    ASSERT_TRUE(front<UserUpgradeView>()) << "not before the first firework";
    hurry(1);
    EXPECT_THAT(screen(), IsSupersetOf({"15", "+2", "×3", "Masons' help"}));

    tapText(textFor(Text::share));
    hurry(6);
    // Another popup is queued behind the news. Fetching the gifts must open them as the only view,
    // without the queued one on top, and the mark left by sharing has to be gone by then.
    popups().pushPop(ChangePicView::create());
    tapAndWait(textFor(Text::fetchLevelGifts));
    EXPECT_TRUE(front<LevelupGift>()) << "what waits does not cover the gifts";
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_FALSE(state().isLeavingForExternal);
}

}  // namespace
