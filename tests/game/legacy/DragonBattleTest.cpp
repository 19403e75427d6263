/*
 * Exercises the dragon battle views and the anniversary page, mostly by tapping, and checks the
 * visible texts and the requests sent. The tests start from a Story, a played game whose server
 * can be told how to answer; the battle tests also make the player an alliance leader first. Steps
 * that wait give replies and animations their time, so they belong between a tap and the check of
 * its effect.
 */
#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/legacy/AnniversaryInfoView.h"
#include "game/legacy/dragon_battle/DragonBattleJoinView.h"
#include "game/legacy/dragon_battle/DragonBattleRewardView.h"
#include "game/legacy/dragon_battle/DragonManageView.h"
#include "game/texts/Dialogs.h"
#include "host/server/WebServer.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Story.h"
#include "tests/game/login/Downloading.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

struct DragonBattle : Story {
    DragonBattle() { takeRank(server, AllianceRank::Leader); }
};

TEST_F(DragonBattle, SigningUpLeadsToTheOpponentAndTheTeam) {
    open(DragonBattleJoinView::create());
    EXPECT_THAT(screen(), Not(Contains("Opponent")));
    tapAndWait("Sign up");
    tapText("Alliances signed up: 12");
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("dragon.battle.apply", R"({"index": 3})"));
    EXPECT_THAT(screen(), Contains("Signed up").Times(1));
    popups().goBackPopupView();
    pass(0.5f);
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Opponent", "Battle team"}));
    EXPECT_THAT(screen(), Not(Contains("Sign up")));
}

TEST_F(DragonBattle, AMemberIsInTheTeamOnlyOnceTheServerAgrees) {
    open(DragonManageView::create());
    tapAndWait("Put in");
    EXPECT_THAT(screen(), Contains("Take out").Times(1));
    // A new view must count the member too, so the change is in the game's data and not just in
    // the old view.
    open(DragonManageView::create());
    EXPECT_THAT(screen(), Contains("In the team: 1/10"));
    // With this reply the request to take the member out is still sent, yet the button must go on
    // reading "Take out".
    answerWith("dragon.battle.alliance.play", R"({"code": 5})");
    tapAndWait("Take out");
    EXPECT_TRUE(sent.has("dragon.battle.alliance.play", R"({"state": 0})"));
    EXPECT_THAT(screen(), Contains("Take out").Times(1));
}

TEST_F(DragonBattle, OneLeagueAndOneLevelAreOpenAtATime) {
    open(DragonBattleRewardView::create());
    tapText("Gold ");
    EXPECT_THAT(screen(), Contains("Gold 3"));
    EXPECT_THAT(screen(), Not(Contains("Gold 4")));
    // Gold 2 shows two rewards. Opening Gold 1 leaves the count at 2, so the rewards of Gold 2 did
    // not stay beside its own; a second tap on Gold 1 closes it and leaves 0.
    for (auto [level, rewards] : {std::pair{"Gold 2", 2}, {"Gold 1", 2}, {"Gold 1", 0}}) {
        tapText(level);
        EXPECT_THAT(screen(), Contains("X 1000").Times(rewards));
    }
    tapText("Diamond ");
    EXPECT_THAT(screen(), Not(Contains("Gold 1")));
    tapText("Diamond ");
    EXPECT_THAT(screen(), Not(Contains("Diamond 1")));
}

using Anniversary = Story;

TEST_F(Anniversary, ThePlayersMilestonesFallBetweenTheGames) {
    std::vector<std::string> pictures;
    auto* firstTimes = parseJsonDictionary(
        R"({"regTime": 1000, "atkTime": 0, "defTime": 1433952000500, "teamAtkTime": 1500000000000})");
    for (auto& milestone : AnniversaryInfoView::timelineOf(*firstTimes)) pictures.push_back(milestone.picture);
    // A fatal check, since last(3) below needs at least three elements.
    ASSERT_EQ(pictures.size(), 8u);
    EXPECT_EQ(pictures.front(), "ann_pic_xincheng.PNG");
    EXPECT_THAT(std::span(pictures).last(3),
                testing::ElementsAre("ann_pic_beigongji.PNG", "ann_pic_boss.png", "ann_pic_jijie.PNG"));
}

TEST_F(Anniversary, SharingSendsThePlayersStoriesAndItsWheelEndsWithARefusal) {
    // Shared, because the handler keeps its own copy of the pointer and writes the request into
    // the string that the test reads later.
    auto request = std::make_shared<std::string>();
    downloadsOf(*this).show("/gameservice/www/gateway/json.php", [=](auto& asked) {
        *request = asked;
        return WebServer::page("500 Internal Server Error", "");
    });
    // This reference keeps the page alive after it leaves the scene, so isRunning can still be
    // asked at the end.
    Ref page = AnniversaryInfoView::create();
    Director::shared().getRunningScene()->addChild(page, 1000);
    pass(0.6f);
    page->fbShare();
    HttpClient::shared().finishRequests();
    pass(0.5f);
    // The request is URL-encoded: %3A is a colon, a plus stands for a space and %7C is a vertical
    // bar.
    EXPECT_THAT(*request, testing::ContainsRegex("user/CreateShareImage.*%3A\\+Rowena\\+founded.*%7C.*Baldur.*authkey"));
    tap(Vec2{10, 568});
    pass(0.5f);
    EXPECT_FALSE(page->isRunning());
}

TEST_F(Anniversary, ThePageRemovesItselfAtATouchBesideIt) {
    Ref page = AnniversaryInfoView::create();
    Director::shared().getRunningScene()->addChild(page, 1000);
    pass(0.6f);
    EXPECT_THAT(screen(), Contains(testing::StartsWith("Dear Rowena")));
    tap(Vec2{320, 568});
    pass(0.5f);
    EXPECT_TRUE(page->isRunning());
    tap(Vec2{10, 568});
    pass(0.5f);
    EXPECT_FALSE(page->isRunning());
}

}  // namespace
