/*
 * Tests how a player is greeted after logging in: which popup is drawn by weight, when it may
 * appear, and what follows it. Tests of the draw log in without a scene and set the state by hand,
 * while those that look at views log in fully and dismiss the first greetings. A greeting may have
 * to wait for data from the server, and several tests step in between the request and its answer.
 * The last ones turn to links, posts and lists of friends from the social network.
 */
#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/signin/SignInFriends.h"
#include "game/hud/UIComponent.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/store/RechargeACTVCell.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Records.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

// Gives the tests of the draw a known start: chosen weights, today's gift not yet taken, no offers
// and a fresh allowance of popups.
struct GreetingTest : RunningGame {
    void begin(const char* weights, std::string_view player = rowena) {
        logInWithoutScene(player);
        settle();  // fresh data may still be coming, with the server's own weights
        events().initViewConfig(parseJsonDictionary(weights));
        state().facebookGiftK7 = 1;
        port().signedToday = 0;
        // Without an offer gift_pop is out of the draw, however great its weight, until a test
        // adds one.
        state().goldExchangeList.clear();
        events().maxActivityPops = state().mixedInfoValue;
    }
};

// The first draw uses k1, where gift_pop is impossible and sign_pop is left. The empty k2 is
// passed over for k3, where sign_pop weighs 0. The third draw stays with event_pop, so k5, behind
// the gap at k4, is not reached.
TEST_F(GreetingTest, TheWeightsTakeTurnsAndBeginAnewEachDay) {
    begin(R"({"k1": "gift_pop;90|sign_pop;1", "k2": "", "k3": "event_pop;5|sign_pop;0", "k5": "sign_pop;1"})");
    // Both a step of one day and one of several days have to begin the turns anew.
    for (int days : {1, 3}) {
        for (auto* name : {"sign_pop", "event_pop", "event_pop"}) EXPECT_EQ(events().drawEnterView(), name);
        skip(days * 86400);
    }

    port().signedToday = 1;
    EXPECT_EQ(events().drawEnterView(), "") << "nothing is possible, and the turn stays";
    // The offer is made valid step by step. Since the fruitless draws have not used up the turn,
    // k1 is still due and gives gift_pop as soon as the offer can be shown.
    auto* offer = make<GoldExchangeItem>();
    offer->type = PackType::LimitedSale;
    offer->popup = 1;
    offer->end = gameTime() + 60;
    state().goldExchangeList["1"] = offer;
    offer->popup_image = "month";
    EXPECT_EQ(events().drawEnterView(), "") << "no popup shows such an offer";
    offer->popup_image = "";
    EXPECT_EQ(events().drawEnterView(), "gift_pop");
    // The offer is still good, but with one popup less allowed the draw must give nothing.
    --events().maxActivityPops;
    EXPECT_EQ(events().drawEnterView(), "");
}

TEST_F(GreetingTest, ThePracticeServerGreetsInEveryWay) {
    // Changed before the log-in, which brings the card to the game; month_pop is among the
    // greetings expected below.
    server.player()->array("monthLyCards")->dictionary(0)->set("available", 0);
    logInWithoutScene();
    port().signedToday = 0;
    std::set<std::string> greetings;
    // A hundred draws give the rarer greetings their chance. Comparing the whole set also shows
    // that no draw came back empty.
    for (int logIns = 0; logIns < 100; ++logIns) greetings.insert(events().drawEnterView());
    EXPECT_EQ(greetings, (std::set<std::string>{"gift_pop", "sign_pop", "event_pop", "month_pop"}));
}

// The weights name sign_pop, but a newcomer gets his own variant of it. It depends on
// newPlayerSigned, not on signedToday, which begin has set to 0.
TEST_F(GreetingTest, ANewPlayerIsGreetedWithHisOwnGifts) {
    begin(R"({"k1": "sign_pop;1"})", newcomer);
    quests().forgetProgress();
    EXPECT_EQ(events().drawEnterView(), "sign_pop_guide");
    port().newPlayerSigned = 1;
    EXPECT_EQ(events().drawEnterView(), "") << "he has taken today's";
}

TEST_F(GreetingTest, ThePortFollowsOnceForEachLogIn) {
    logIn();
    dismissGreetings();
    state().facebookGiftK7 = 1;
    port().signedToday = 0;
    // Asks for the port once a greeting has been closed. The flag must be used up by that, as the
    // last call in this test opens nothing more.
    state().showPortOnEnter = true;
    state().monthCardList.at("9010")->buy = false;
    events().showEnterViewByType("month_pop");
    pass(0.5f);
    popups().removeAllPopupView();
    pass(0.5f);
    ASSERT_TRUE(front<PortActView>());
    EXPECT_FALSE(isNodeVisible(hud().m_popupReturnBtn)) << "the title bar would cover the view's own title";
    EXPECT_THAT(textsOn(&hud()), Not(Contains("Bag"))) << "the city's bars would cover its tabs";
    tap(allShown<ControlButton>().front());  // the view's own way out
    pass(0.5f);
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_THAT(textsOn(&hud()), Contains("Bag"));
    events().enterGameOpenView(true);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(GreetingTest, AGreetingThatComesLateDoesNotCoverWhatThePlayerHasOpened) {
    logIn();
    dismissGreetings();
    // Without the rewards the greeting has to wait for the server, which leaves time to open
    // another view first. The check that they have arrived proves that the greeting had its
    // chance.
    port().dailyRewards.clear();
    events().showEnterViewByType("sign_pop");
    openPopup(PortActView::create());
    pass(1);
    EXPECT_FALSE(port().dailyRewards.empty());
    EXPECT_TRUE(front<PortActView>());
}

TEST_F(GreetingTest, TheCalendarWaitsForTheEndOfALessonAndOfTheClouds) {
    server.player()->dictionary("user")->set("signIn", 0);
    auto& lessons = *GuideController::share();
    // Each interruption knows how to begin and end. The lesson is ended by the test, while the
    // clouds pass by themselves, so their end does nothing.
    struct {
        const char* name;
        std::function<void()> begin, end;
    } interruptions[] = {{"lesson", [&] { lessons.setGuide("3073100"); }, [&] { lessons.setGuide(""); }},
                         {"clouds", [] { scenes().gotoScene(SceneController::World); }, [] {}}};
    for (auto& [name, begin, end] : interruptions) {
        logIn();
        dismissGreetings();
        lessons.start();
        port().dailyRewards.clear();
        state().showPortOnEnter = true;
        events().showEnterViewByType("sign_pop");
        begin();
        // The data has arrived and the calendar could open, but must hold back while the
        // interruption lasts.
        EXPECT_TRUE(passUntil([] { return !port().dailyRewards.empty(); })) << name;
        EXPECT_FALSE(isAnyViewOpen()) << name;
        end();
        // Gives the clouds time to clear and the waiting calendar time to open.
        hurry(5);
        EXPECT_TRUE(front<RechargeACTVCell>()) << name;
        popups().removeAllPopupView();
    }
}

TEST_F(GreetingTest, ATapMeantForWhatTheCalendarCoversDoesNotCloseIt) {
    logIn();
    dismissGreetings();
    events().showEnterViewByType("sign_pop");
    // Stops as soon as the calendar is in front, so the first tap falls into the moment in which
    // it ignores taps. Half a second later the same tap closes it.
    ASSERT_TRUE(passUntil([] { return front<RechargeACTVCell>(); }));
    tap({5, 5});
    EXPECT_TRUE(front<RechargeACTVCell>());
    pass(0.5f);
    tap({5, 5});
    EXPECT_FALSE(front<RechargeACTVCell>());
}

TEST_F(GreetingTest, ACalendarThatWasRefusedGreetsNobodyLater) {
    logIn();
    dismissGreetings();
    port().dailyRewards.clear();
    auto line = PoorLine::refusing(server, "signIn.info", Refusal::NotYet);
    events().showEnterViewByType("sign_pop");
    pass(1);
    popups().removeAllPopupView();
    line.heal();
    // Fetches the same data again without a greeting being asked for. The refusal must have ended
    // the earlier wish, or the calendar would open now.
    port().startGetDailyRwdData();
    pass(1);
    EXPECT_FALSE(port().dailyRewards.empty());
    EXPECT_FALSE(isAnyViewOpen());
}

// The key ends at the next parameter in the first link and at the underscore in the second, so
// xyz_feed is claimed as xyz. Handling the link twice must send one claim.
TEST_F(GreetingTest, ALinkIsClaimedOnce) {
    logInWithoutScene();
    struct {
        const char *key, *link, *claim;
        bool asksForHelp;
    } cases[] = {{"fbAPPLink", "a?request_ids=123&ref=abc", R"({"key": "123", "type": 1})", false},
                 {"iso_fbAPPLink", "a?feed_key=xyz_feed&askfor", R"({"key": "xyz", "type": 0})", true}};
    // Nothing here sets showTreasureOnEnter back between the cases, so the one that expects false
    // comes first.
    for (auto& [key, link, claim, asksForHelp] : cases) {
        sent.clear();
        deviceStore().set(key, link);
        events().rewardRecordHandle();
        events().rewardRecordHandle();
        pass(0.1f);
        EXPECT_EQ(sent.count("feedReward"), 1);
        EXPECT_TRUE(sent.has("feedReward", claim));
        EXPECT_EQ(state().showTreasureOnEnter, asksForHelp);
    }
}

// Both keys share one time record. A post at 500 seconds is within the limit of 600 and leaves the
// record alone, though it has another key; at 700 seconds it goes through and the record changes.
TEST_F(GreetingTest, PostsOfOneKindKeepTheirDistance) {
    SocialNetworks networks;
    logInWithoutScene();
    FBUtilies::fbLogin();
    for (auto* key : {"wishing_five", "wishing_ten"})
        state().shareConfig[key] = parseJsonDictionary(R"({"ON": 1, "Limit": 600})");
    auto postAfter = [](int seconds, const char* key) {
        skip(seconds);
        events().facebookPostMethod(key, nullptr);
        return deviceStore().text("facebookWishingTimeRecord");
    };
    auto first = postAfter(0, "wishing_five");
    EXPECT_NE(first, "");
    EXPECT_EQ(postAfter(500, "wishing_ten"), first);
    EXPECT_NE(postAfter(200, "wishing_ten"), first);
}

/// As the social network lists them.
Array* people(int first, int count) {
    auto* list = Array::create();
    for (int id = first; id < first + count; ++id) list->add(recordOf({{"id", std::to_string(id)}}));
    return list;
}

// Of 20 places 14 are for friends who play and 6 for the others, and places one group leaves empty
// go to the other: with 130 and 2 it is 18 and 2, with 40 and 40 it is 14 and 6. Counting distinct
// ids shows that nobody is listed twice.
TEST_F(GreetingTest, AtMostTwentyFriendsAreListedEachOnce) {
    logInWithoutScene();
    struct {
        int playing, others, shownPlaying, shownOthers;
    } cases[] = {{14, 3, 14, 3}, {15, 3, 15, 3}, {130, 2, 18, 2}, {2, 40, 2, 18}, {40, 40, 14, 6}};
    for (auto [playing, others, shownPlaying, shownOthers] : cases) {
        // Made before the news is posted, since it is through the news that it learns of the
        // friends. The ids of the two groups do not overlap.
        Ref friends = make<SignInFriends>();
        post(News::playingFriendsCame, people(1, playing));
        post(News::invitableFriendsCame, people(1000, others));
        std::set<std::string> ids;
        for (auto& person : friends->shownFriends) ids.insert(person->id);
        EXPECT_EQ(std::ssize(ids), shownPlaying + shownOthers);
        EXPECT_EQ(friends->installedShownCount, shownPlaying);
        EXPECT_EQ(friends->inviteShownCount, shownOthers);
    }
}

TEST_F(GreetingTest, EveryFriendIsListedNowAndThen) {
    logInWithoutScene();
    std::set<std::string> ids;
    // A list holds at most 20 of the 30, so a fixed choice would leave ten out for good. No time
    // is skipped here: the choice has to vary from one list to the next.
    for (int day = 0; day < 100; ++day) {
        Ref friends = make<SignInFriends>();
        post(News::invitableFriendsCame, people(1, 30));
        for (auto& person : friends->shownFriends) ids.insert(person->id);
    }
    EXPECT_EQ(ids.size(), 30u);
}

}  // namespace
