/*
 * Drives the game through absences, log-outs, restarts and changes of the clock, and checks what
 * it asks of the server and what it keeps. The fixture answers the log-in itself and gathers in
 * `asked` each command whose name begins with "log". `logIn()` sets up a player in the city and
 * empties that list, and `sleep()` plays an absence, so that afterwards the list tells a refresh
 * ("login.init") from a log-out ("logout"). Later tests step the shared clock to reach new days
 * and the ends of countdowns.
 */
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "game/app/GameController.h"
#include "game/app/News.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/LoginCommand.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetController.h"
#include "game/purchase/PaymentExports.h"
#include "game/texts/Login.h"
#include "game/ui/pictures/VqUrlImageCache.h"
#include "game/ui/popups/PopupBaseView.h"
#include "host/java/Machine.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/InMemory.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct GameControllerTest : RunningGame {
    GameControllerTest() {
        server.on("login", [](const Dictionary&, Reply&) {});  // without data
        server.on("login.init", [this](const Dictionary&, Reply& reply) {
            // The record goes in before the field is set; the other way round it would replace the
            // field.
            reply.params = server.player();
            reply.set("db_timezone_offset", ServerTime::now() / 1000);
        });
        server.wiretap = [this](const std::string& command, Dictionary*) {
            if (command.starts_with("log")) asked.push_back(command);
        };
    }
    ~GameControllerTest() override {
        // Waiting requests are dropped and a moment passes before the shared controller is purged,
        // so that none of them reaches into the next test.
        transport().clearAllRequest();
        pass(0.1f);
        NetController::purgeShared();
    }

    void logIn() {
        scenes().currentSceneId = SceneController::City;
        (new LoginCommand)->sendAndRelease();
        pass(0.5f);
        // The answer to "login" has no data, so the uid and the flags of a finished log-in are set
        // by hand. Emptying `asked` comes last, or the log-in's own requests would count.
        player().uid = "7";
        state().isInitFinish = state().isInitPushReady = true;
        asked.clear();
    }
    void sleep(int seconds) {
        lookAway(*this, seconds);
        pass(0.5f);
    }

    std::vector<std::string> asked;  // of all that leaves the game, what concerns the log-in
};

TEST_F(GameControllerTest, TheChatLiesOverNoGameWhosePlayerHasLeftAsItCloses) {
    logIn();
    ChatServiceVantor::isChatShowing = true;
    lookAway(*this, 1);
    // The session ends after the return but before the next half second passes, so whatever the
    // return has put off finds no player.
    LogoutCommand::endSession();
    pass(0.5f);
    EXPECT_FALSE(ChatServiceVantor::isOverGame);
}

// The limit lies between 599 and 601 seconds: the first only refreshes, the second logs out. An
// absence announced by `isLeavingForExternal` refreshes even after 5,000 seconds.
TEST_F(GameControllerTest, AShortPauseRefreshesAndALongOneLogsInAnew) {
    logIn();
    sleep(599);
    EXPECT_THAT(asked, ElementsAre("login.init"));
    EXPECT_EQ(scenes().currentSceneId, SceneController::City);
    EXPECT_EQ(state().pauseTime, 0);

    asked.clear();
    state().isLeavingForExternal = true;
    sleep(5000);
    EXPECT_THAT(asked, ElementsAre("login.init"));

    asked.clear();
    // Answers now take longer than the half second in `sleep()`, so the checks see the game while
    // its log-out is still unanswered.
    server.delay = 3;
    sleep(601);
    EXPECT_THAT(asked, ElementsAre("logout"));
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);
    EXPECT_EQ(player().uid, "");
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::loggedOutWhileAway)));

    asked.clear();
    // Nobody is logged in any more, so even a long absence asks for nothing.
    sleep(5000);
    EXPECT_THAT(asked, IsEmpty());
}

TEST_F(GameControllerTest, NobodyIsAwayForLongerOrShorterBecauseHeSetsHisClock) {
    // By the wall clock the first absence lasts 701 seconds and the second 0, yet the first must
    // refresh and the second log out. Only the time that really passed, 1 and 700 seconds, may
    // count.
    for (auto [secondsAway, setForwardBy, request] : {std::tuple(1, 700, "login.init"), {700, -700, "logout"}}) {
        logIn();
        pass(1.1f);
        auto& clock = Clock::shared();
        game.applicationDidEnterBackground();
        clock.step(secondsAway);
        clock.setWallTime(clock.wallTime() + setForwardBy * 1000);
        game.applicationWillEnterForeground();
        pass(0.5f);
        EXPECT_THAT(asked, ElementsAre(request));
    }
}

TEST_F(GameControllerTest, ALineThatDiedInASleepIsSoonMadeAnew) {
    for (int seconds : {5, 60}) {
        logIn();
        auto line = PoorLine::losing(server);
        sleep(seconds);
        // What the return itself asked is put aside, so that the list shows only what the next 22
        // seconds bring.
        asked.clear();
        pass(22);
        if (seconds < 30) EXPECT_THAT(asked, IsEmpty()) << "it may be slow";
        else EXPECT_THAT(asked, ElementsAre("login"));
        line.heal();
        pass(60);
        EXPECT_TRUE(transport().isConnected());
        // Drops what is left in the queue, so that the second round starts without it.
        transport().clearAllRequest();
    }
}

TEST_F(GameControllerTest, AVisitToAStoreEndsWithFreshDataAndLosesNoRequest) {
    logIn();
    state().isPaying = true;
    // Without `isPaying`, 601 seconds would log the player out.
    sleep(601);
    EXPECT_THAT(asked, ElementsAre("login.init")) << "what the server told meanwhile was lost";
    EXPECT_FALSE(state().isPaying);

    int failures = 0;
    // The connection is lost before the command is sent, so the command is still waiting during
    // the absence. Its fail callback must not be called, neither by the loss nor by the return.
    server.loseConnection();
    auto* command = new CommandBase("pay.action");
    command->setFailCallback(Callback::create(nullptr, [&](Object*) { ++failures; }));
    command->sendAndRelease();
    state().isPaying = true;
    sleep(601);
    EXPECT_EQ(failures, 0);
}

TEST_F(GameControllerTest, AStoreThatAnswersWithThePlayersReturnDoesNotLogHimOut) {
    logIn();
    // Three native entry points by which a store reports back; each gets a round of its own.
    void (*const answers[])() = {
        [] { java::callNative(Java_org_jor_Qo_Payment_nativeCallPayFailed, 1, "cancelled"); },
        [] { java::callNative(Java_org_vantor_ext_Native_nativeAndroidPaymentFail); },
        [] { java::callNative(Java_org_jor_Qo_Pay_nativeOnPayCallback, 3, ""); },
    };
    for (auto answer : answers) {
        asked.clear();
        state().isLeavingForExternal = state().isPaying = true;
        lookAway(*this, 601);
        // The answer comes right after the return, before any time passes. If the length of the
        // absence were judged only later, by flags the answer had already cleared, 601 seconds
        // would mean a log-out.
        answer();
        pass(0.5f);
        EXPECT_THAT(asked, ElementsAre("login.init"));
        EXPECT_FALSE(state().isPaying || state().isLeavingForExternal) << "the next absence is a pause";
    }
}

TEST_F(GameControllerTest, TheGameStandsStillInTheBackground) {
    // Counts the updates it gets, which shows whether the scene's clock runs: none in the
    // background, some after the return.
    struct Traveller : Node {
        void update(float) override { ++steps; }
        int steps = 0;
    };
    auto* traveller = make<Traveller>();
    Director::shared().getRunningScene()->addChild(traveller);
    traveller->scheduleUpdate();
    game.applicationDidEnterBackground();
    pass(0.5f);
    EXPECT_EQ(traveller->steps, 0);
    EXPECT_TRUE(state().isPause);
    game.applicationWillEnterForeground();
    pass(0.5f);
    EXPECT_GT(traveller->steps, 0);
    EXPECT_FALSE(state().isPause);
}

TEST_F(GameControllerTest, PicturesThatNobodyShowsAreInMemoryOnlyWhileThePlayerIsThere) {
    constexpr auto sheet = "Common/Common_206.png";
    logIn();
    TextureCache::shared() = {};  // tests hold on to what was in it
    // A weak reference, so that only the cache holds the picture. It survives the short wait
    // below, which shows that going to the background is what drops it.
    Weak<Texture> spare = TextureCache::shared().get(sheet);
    pass(0.1f);
    ASSERT_TRUE(spare);
    game.applicationDidEnterBackground();
    EXPECT_FALSE(spare) << "a phone that needs room ends the largest app first";

    game.applicationWillEnterForeground();
    // Nothing in the test asks for the sheet again; the return alone must bring it back.
    hurry(3);
    EXPECT_TRUE(isInMemory(sheet)) << "the first screen he opens need not wait";
}

/// A phone ends the app's process there without a word; on a desk the game ends by itself.
TEST_F(GameControllerTest, WhatTheDeviceRemembersIsSafeOnceTheGameIsLeft) {
    auto file = Files::shared().getWritablePath() + "store.json";
    deviceStore().set("seen", 1);
    game.applicationDidEnterBackground();
    // A new store reads the file from disk, so the check sees what was written and not what is
    // only in memory.
    EXPECT_EQ(KeyValueStore(file).integer("seen"), 1);

    deviceStore().set("seen", 2);
    game.applicationWillTerminate();
    EXPECT_EQ(KeyValueStore(file).integer("seen"), 2);
}

TEST_F(GameControllerTest, AViewMayLogOutInItsOwnHandler) {
    logIn();
    auto* view = make<PopupBaseView>();
    view->setModelLayerTouchCallback([](Touch*) {
        // Logs out in the middle of the view's own touch handler. The player has to stay until the
        // handler has returned, and the rest is checked after the tap.
        CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("xiaomiChangeAccount");
        EXPECT_EQ(player().uid, "7");  // still here for whoever is at work
    });
    // Weak, so that the test does not keep the view alive and can see it go.
    Weak<PopupBaseView> remembered = view;
    popups().addPopupView(view);
    scenes().addGUI();
    pass(0.5f);
    tap({10, 10});
    pass(0.1f);
    EXPECT_FALSE(remembered);
    EXPECT_FALSE(state().isHudCreated);
    EXPECT_EQ(player().uid, "");
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);
}

TEST_F(GameControllerTest, APaymentsNewsOutlastTheLogOutAndWaitForTheLogIn) {
    logIn();
    auto* push = Dictionary::create();
    push->set("cmd", "push.pay");
    state().pendingPayPushes = {push};
    sleep(601);
    theGame();  // its clock ticks from now on
    // Eleven seconds is longer than the six that suffice below, so it is the missing flag that
    // holds the news back, not too short a wait.
    pass(11);
    EXPECT_EQ(state().pendingPayPushes.size(), 1u);
    state().isInitPushReady = true;
    pass(6);
    EXPECT_TRUE(state().pendingPayPushes.empty());
}

TEST_F(GameControllerTest, ALateAnswerFromTheWebDoesNotReachTheNextGame) {
    HttpClient::shared().send({.url = Settings::shared().gatewayAddress}, nullptr, [](const HttpAnswer&) { FAIL(); });
    restartApp(*this, 1);
    // Brings the old request to its end after the restart, so that a callback that was still
    // attached would run and fail the test.
    HttpClient::shared().finishRequests();
    pass(0.1f);
}

TEST_F(GameControllerTest, APictureThatWasOnItsWayIsFetchedAnewByTheNextGame) {
    auto url = Settings::shared().gatewayAddress + "none.png";
    VqUrlImageCache::shared()->downHeadImage(url);
    // The restart falls between two requests for the same url, so the one answer must come from
    // the second.
    restartApp(*this, 1);
    int answers = 0;
    VqUrlImageCache::shared()->loadImageAsync(url, Callback::create(nullptr, [&](Object*) { ++answers; }));
    HttpClient::shared().finishRequests();
    pass(0.1f);
    finishBackgroundWork();
    pass(0.1f);
    EXPECT_EQ(answers, 1);
}

TEST_F(GameControllerTest, ANewDayIsToldOnceHoweverManyHavePassed) {
    constexpr int64_t day = 86400;
    int64_t tomorrow = unixTime() + 100;
    state().setTomorrowTime(tomorrow);
    state().isInitFinish = true;
    theGame();  // its clock ticks from now on
    pass(1.1f);
    struct Case {
        int64_t away, daysOn;
        int told;
    };
    // The absences add up. Midnight is 100 seconds ahead: after 50 it has not come, after another
    // 50 and the second already passed it has, and 10 more change nothing. Three days later three
    // more midnights have gone by, so the next one is four days on, but only one more piece of
    // news is told.
    for (auto [away, daysOn, told] : {Case{50, 0, 0}, {50, 1, 1}, {10, 1, 1}, {3 * day, 4, 2}}) {
        skip(double(away));
        EXPECT_EQ(state().getTomorrowTime(), tomorrow + daysOn * day) << away;
        EXPECT_EQ(posted.count(News::dayChanged), told) << away;
    }
}

TEST_F(GameControllerTest, WhoSetsTheDevicesClockIsToldTheTimeAnew) {
    logIn();
    pass(2.5f);
    asked.clear();
    auto time = unixTime(), onMap = int64_t(mapTime());
    for (int minutes : {-60, 60}) {
        Clock::shared().setWallTime(Clock::shared().wallTime() + minutes * 60'000);
        // The server's lead moves against the device's clock by the same amount, so the server's
        // own time stays as it was.
        ServerTime::lead -= minutes * 60'000;
        // With two seconds of delay, the checks after 1.5 seconds fall before the answer, when the
        // game has to keep the right time by itself.
        server.delay = 2;
        pass(1.5f);
        EXPECT_NEAR(unixTime(), time, 10) << "before he is told";
        EXPECT_NEAR(mapTime(), onMap, 10'000);
        pass(3);
        // `exchange` also empties the list for the second round, which must ask once more.
        EXPECT_THAT(std::exchange(asked, {}), ElementsAre("login.init")) << minutes;
    }
}

TEST_F(GameControllerTest, MidnightGivesTheDaysDrawsAnew) {
    state().generalConfig.flushHeroK3 = 3;
    state().lordInfo.feedCount = 9;
    theGame().addMidnightObserver();
    int64_t midnight = state().timeStamps[int(TimeStampType::Midnight)].finishTime;
    EXPECT_LE(midnight - gameTime(), 86400);

    // Stops three seconds before midnight. Two seconds later the old count of 9 must still stand;
    // three more lead past midnight, where the count is 0 and the free draws equal the 3 set in
    // `flushHeroK3`.
    Clock::shared().step(double(midnight - gameTime()) - 3);
    pass(2);
    EXPECT_EQ(state().lordInfo.feedCount, 9);
    pass(3);
    EXPECT_EQ(state().lordInfo.feedCount, 0);
    EXPECT_EQ(state().lordInfo.singleRndGenFreeNum, 3);
    pass(4);
    // The stamp moves on by exactly one day, ready for the next midnight.
    EXPECT_EQ(state().timeStamps[int(TimeStampType::Midnight)].finishTime, midnight + 86400);
}

TEST_F(GameControllerTest, ObserversHearTheirCountdownOnceAndMayComeAndGo) {
    Ref<Object> target = make<Object>();
    std::vector<int64_t> heard;
    auto observe = [&] {
        theGame().addTimeObserver(
            TimeStampType::Idle, target, [&](int64_t remaining) { heard.push_back(remaining); },
            [&] {
                heard.push_back(-1);
                // Sets a new countdown of the same type from within the end of the old one. It
                // must survive the clearing away of the old stamp, though the observer itself is
                // gone afterwards.
                state().timeStamps[int(TimeStampType::Idle)] = {TimeStampType::Idle, gameTime() + 100};
            });
    };
    observe();
    // The same target and type a second time must not add a second observer, or each number would
    // be heard twice.
    observe();
    EXPECT_EQ(theGame().timeObserverCount(), 1u);
    state().timeStamps[int(TimeStampType::Idle)] = {TimeStampType::Idle, gameTime() + 2};
    pass(4.5f);
    // A countdown of two seconds is heard at 1 and 0, and then its end, noted as -1, once.
    EXPECT_THAT(heard, ElementsAre(1, 0, -1));
    EXPECT_TRUE(state().timeStamps.contains(int(TimeStampType::Idle)));
    EXPECT_EQ(theGame().timeObserverCount(), 0u);
}

}  // namespace
