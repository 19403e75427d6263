/*
 * Feeds the game pushes, messages from the server that answer no request, and checks which of them
 * take effect at each stage of the log-in. Most tests hand a record straight to
 * PushBase::handleResponse and read the shared State at once. Where the log-in data matter, they
 * are then applied over the following frames, which the tests let pass. The flags isInitPushReady,
 * isPause and isInitFinish in State tell the stages apart, and the tests either set them or wait
 * for them.
 */
#include "engine/system/Json.h"
#include "game/app/GameController.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/initdata/InitData.h"
#include "game/initdata/News.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetController.h"
#include "game/push/PushBase.h"
#include "game/texts/Network.h"
#include "host/java/Class.h"
#include "host/server/Records.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

struct PushTest : RunningGame {
    PushTest() { transport().setIsLogout(false); }  // as behind the gate
    static void push(std::string_view name, const char* params = "{}") {
        auto* message = recordOf({{"cmd", name}, {"params", parseJsonDictionary(params)}});
        PushBase::handleResponse(message);
    }
};

TEST_F(PushTest, OnlyTheLogInDataPassBeforeTheyAreApplied) {
    // Sends a value and reads the state back at once, so the result tells whether the push was
    // applied. The doubled braces are fmt's way to write single ones: 5 gives
    // {"territory_positive_effect": 5}.
    auto effect = [&](int value) {
        push("push.territory.effect", fmt::format(R"({{"territory_positive_effect": {}}})", value).c_str());
        return state().territoryPositiveEffect;
    };
    EXPECT_EQ(effect(5), 0);
    push("init.error");
    push("init");
    // The names are given to take the other way round, so what is compared is the order of
    // posting: the error was pushed first.
    EXPECT_THAT(posted.take({"LoginInit", "LoginInitError"}), ElementsAre("LoginInitError", "LoginInit"));

    state().isInitPushReady = true;
    EXPECT_EQ(effect(5), 5);
    // A push that lacks the field must leave the 5 alone and not set it to 0.
    push("push.territory.effect");
    EXPECT_EQ(state().territoryPositiveEffect, 5);
    state().isPause = true;
    EXPECT_EQ(effect(7), 5);
    // No expectation follows these three: it is enough that the calls return.
    push("unknown");
    push("");
    PushBase::handleResponse(nullptr);
}

TEST_F(PushTest, EachPaymentInTheBackgroundIsKept) {
    state().isPause = true;
    push("push.pay", R"({"gold": 1})");
    push("push.pay", R"({"gold": 2})");
    push("push.mail");
    // An assertion, because back() on an empty container is undefined. The mail push came in the
    // same pause and must not be counted.
    ASSERT_EQ(state().pendingPayPushes.size(), 2u);
    EXPECT_EQ(state().pendingPayPushes.back()->dictionary("params")->integer("gold"), 2);
}

TEST_F(PushTest, TheLogInDataAreAppliedOneStepAFrameAndOnce) {
    server.push("init", server.player());
    transport().connect();
    // The limit of 100 frames turns a log-in that never begins into a failure instead of an
    // endless loop.
    int frames = 0;
    while (!state().isInitRunning && ++frames < 100) pass(0.01f);
    ASSERT_TRUE(state().isInitRunning);
    EXPECT_FALSE(state().isInitFinish);
    push("init");  // a second one while the first is at work
    frames = 0;
    while (!state().isInitFinish && ++frames < 100) pass(0.01f);
    // With one step a frame the work takes many frames but no more than there are steps. A second
    // push that started it over would add frames.
    EXPECT_GE(frames, 40);
    EXPECT_LE(frames, CCCommonUtils::lastInitStep);
    pass(1);
    EXPECT_EQ(posted.count(News::firstDataRead), 1);
}

TEST_F(PushTest, NewerDataOutdateWhatWasHeardBeforeThemButNoPurchase) {
    push("init");
    push("push.territory.effect", R"({"territory_positive_effect": 5})");
    push("push.pay", R"({"status": 0, "orderId": "first", "gold": 700})");
    push("init");
    pass(1);
    EXPECT_TRUE(state().isInitFinish);
    EXPECT_EQ(state().territoryPositiveEffect, 0);
    EXPECT_EQ(player().gold, 700);
}

TEST_F(PushTest, FreshDataEndOlderOnesWhoseLastStepsAreStillToCome) {
    push("init", R"({"assets": {"winPoint": 1}})");
    while (!state().isInitFinish) pass(0.01f);
    // The data count as finished although some of their steps are still to come. The frames that
    // follow would let those steps write the old 1 over the 2.
    CCCommonUtils::refreshData(parseJsonDictionary(R"({"assets": {"winPoint": 2}})"));
    pass(0.2f);
    EXPECT_EQ(player().winPoint, 2);
}

TEST_F(PushTest, AnotherAccountStopsTheData) {
    push("init", R"({"user": {"name": "Anna"}})");
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("xiaomiChangeAccount");
    pass(2);
    EXPECT_FALSE(state().isInitFinish);
    EXPECT_EQ(player().name, "");
}

TEST_F(PushTest, WhoIsSentAwayCanOnlyQuit) {
    int quits = 0;
    java::Class app{"org/jor/Qo/Jni"};
    app.method("finishGame", [&] { ++quits; });
    constexpr Vec2 button{320, 429}, beside{320, 100};
    for (auto [name, place] : {std::pair{"user.same", button}, {"push.user.off", beside}, {"push.user.gm.off", button}}) {
        state().isInitPushReady = true;
        transport().connect();
        pass(0.2f);
        auto* order = new CommandBase("order");
        order->waitOver();  // a wheel that would stand still over the way out
        order->sendAndRelease();
        theGame().showWaitInterface();
        push(name);
        pass(10);
        EXPECT_TRUE(Director::shared().isPaused());
        EXPECT_FALSE(server.isConnected()) << "a new log-in would send the other device away";
        EXPECT_THAT(textsOn(front()), Not(Contains(textFor(Text::tryAgain))));
        tap(place);
        // The exchange also sets the counter back to 0 for the next round.
        EXPECT_EQ(std::exchange(quits, 0), 1) << name;
        popups().removeAllPopupView();
        Director::shared().resume();
    }
}

}  // namespace
