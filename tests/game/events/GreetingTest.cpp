#include "engine/system/Json.h"
#include "game/app/FBUtilies.h"
#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/signin/SignInFriends.h"
#include "game/hud/UIComponent.h"
#include "game/models/GlobalData.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/quests/QuestController.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Records.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

ActivityController& activities() { return *ActivityController::getInstance(); }

struct GreetingTest : RunningGame {
    void begin(const char* weights, std::string_view player = rowena) {
        logInWithoutScene(player);
        activities().initViewConfig(parseJsonDictionary(weights));
        GlobalData::shared()->facebookGiftK7 = 1;
        PortActController::getInstance()->signedToday = 0;
        GlobalData::shared()->goldExchangeList.clear();
        activities().maxActivityPops = GlobalData::shared()->mixedInfoValue;
    }
};

TEST_F(GreetingTest, TheWeightsTakeTurnsAndBeginAnewEachDay) {
    begin(R"({"k1": "gift_pop;90|sign_pop;1", "k2": "", "k3": "event_pop;5|sign_pop;0", "k5": "sign_pop;1"})");
    for (int days : {1, 3}) {
        for (auto* name : {"sign_pop", "event_pop", "event_pop"}) EXPECT_EQ(activities().drawEnterView(), name);
        skip(days * 86400);
    }

    PortActController::getInstance()->signedToday = 1;
    EXPECT_EQ(activities().drawEnterView(), "") << "nothing is possible, and the turn stays";
    auto* offer = make<GoldExchangeItem>();
    offer->type = PackType::LimitedSale;
    offer->popup = 1;
    offer->end = GlobalData::shared()->getWorldTime() + 60;
    GlobalData::shared()->goldExchangeList["1"] = offer;
    EXPECT_EQ(activities().drawEnterView(), "gift_pop");
    --activities().maxActivityPops;
    EXPECT_EQ(activities().drawEnterView(), "");
}

TEST_F(GreetingTest, ThePracticeServerGreetsInEveryWay) {
    server.player()->array("monthLyCards")->dictionary(0)->set("available", 0);
    logInWithoutScene();
    PortActController::getInstance()->signedToday = 0;
    std::set<std::string> greetings;
    for (int logIns = 0; logIns < 100; ++logIns) greetings.insert(activities().drawEnterView());
    EXPECT_EQ(greetings, (std::set<std::string>{"gift_pop", "sign_pop", "event_pop", "month_pop"}));
}

TEST_F(GreetingTest, ANewPlayerIsGreetedWithHisOwnGifts) {
    begin(R"({"k1": "sign_pop;1"})", newcomer);
    QuestController::getInstance()->forgetProgress();
    EXPECT_EQ(activities().drawEnterView(), "sign_pop_guide");
    PortActController::getInstance()->newPlayerSigned = 1;
    EXPECT_EQ(activities().drawEnterView(), "") << "he has taken today's";
}

TEST_F(GreetingTest, ThePortFollowsOnceForEachLogIn) {
    logIn();
    dismissGreetings();
    GlobalData::shared()->facebookGiftK7 = 1;
    PortActController::getInstance()->signedToday = 0;
    GlobalData::shared()->showPortOnEnter = true;
    activities().showEnterViewByType("month_pop");
    pass(0.5f);
    popups().removeAllPopupView();
    pass(0.5f);
    ASSERT_TRUE(dynamic_cast<PortActView*>(popups().getCurrentPopupView()));
    EXPECT_TRUE(isNodeVisible(UIComponent::getInstance()->m_popupReturnBtn)) << "the city's bars would cover it";
    popups().goBackPopupView();
    pass(0.5f);
    activities().enterGameOpenView(true);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(GreetingTest, AGreetingThatComesLateDoesNotCoverWhatThePlayerHasOpened) {
    logIn();
    dismissGreetings();
    auto& port = *PortActController::getInstance();
    port.dailyRewards.clear();
    activities().showEnterViewByType("sign_pop");
    openPopup(PortActView::create());
    pass(1);
    EXPECT_FALSE(port.dailyRewards.empty());
    EXPECT_TRUE(dynamic_cast<PortActView*>(popups().getCurrentPopupView()));
}

TEST_F(GreetingTest, ALinkIsClaimedOnce) {
    logInWithoutScene();
    struct {
        const char *key, *link, *claim;
        bool asksForHelp;
    } cases[] = {{"fbAPPLink", "a?request_ids=123&ref=abc", R"({"key": "123", "type": 1})", false},
                 {"iso_fbAPPLink", "a?feed_key=xyz_feed&askfor", R"({"key": "xyz", "type": 0})", true}};
    for (auto& [key, link, claim, asksForHelp] : cases) {
        sent.clear();
        deviceStore().set(key, link);
        activities().rewardRecordHandle();
        activities().rewardRecordHandle();
        pass(0.1f);
        EXPECT_EQ(sent.count("feedReward"), 1);
        EXPECT_TRUE(sent.has("feedReward", claim));
        EXPECT_EQ(GlobalData::shared()->showTreasureOnEnter, asksForHelp);
    }
}

TEST_F(GreetingTest, PostsOfOneKindKeepTheirDistance) {
    SocialNetworks networks;
    logInWithoutScene();
    FBUtilies::fbLogin();
    for (auto* key : {"wishing_five", "wishing_ten"})
        GlobalData::shared()->shareConfig[key] = parseJsonDictionary(R"({"ON": 1, "Limit": 600})");
    auto postAfter = [](int seconds, const char* key) {
        skip(seconds);
        activities().facebookPostMethod(key, nullptr);
        return deviceStore().text("facebookWishingTimeRecord");
    };
    auto first = postAfter(0, "wishing_five");
    EXPECT_NE(first, "");
    EXPECT_EQ(postAfter(500, "wishing_ten"), first);
    EXPECT_NE(postAfter(200, "wishing_ten"), first);
}

TEST_F(GreetingTest, AtMostTwentyFriendsAreListedEachOnce) {
    logInWithoutScene();
    auto people = [](int first, int count) {
        auto* list = Array::create();
        for (int id = first; id < first + count; ++id) list->add(recordOf({{"id", std::to_string(id)}}));
        return list;
    };
    struct {
        int playing, others, shownPlaying, shownOthers;
    } cases[] = {{14, 3, 14, 3}, {15, 3, 15, 3}, {130, 2, 18, 2}, {2, 40, 2, 18}, {40, 40, 14, 6}};
    for (auto [playing, others, shownPlaying, shownOthers] : cases) {
        Ref friends = make<SignInFriends>();
        post("MFBFriendsList", people(1, playing));
        post("MFBInviteFriends", people(1000, others));
        std::set<std::string> ids;
        for (auto& person : friends->shownFriends) ids.insert(person->id);
        EXPECT_EQ(std::ssize(ids), shownPlaying + shownOthers);
        EXPECT_EQ(friends->installedShownCount, shownPlaying);
        EXPECT_EQ(friends->inviteShownCount, shownOthers);
    }
}

}  // namespace
