/*
 * Runs the game's connection against a practice server and checks which commands arrive there, in
 * what order, and how they end for whoever sent them. The fixture sets up a game with an empty
 * store and a fixed clock, and moves time on by stepping the Director, so that a wait of a minute
 * is a matter of frames. The evidence lies in two lists: what the server received, and the
 * outcomes a Caller was told. Taking a list empties it, so an expectation covers what happened
 * since the last take. Ordinary commands go out after two steps, the log-in on a new line and then
 * the arrival of the login data.
 */
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/SceneController.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/initdata/News.h"
#include "game/login/InitCommand.h"
#include "game/login/LoginCommand.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerAccount.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/JavaExports.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/net/SocketClient.h"
#include "game/texts/Network.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/commands/MapCommands.h"
#include "host/java/CallRecorder.h"
#include "host/java/Machine.h"
#include "host/server/PracticeServer.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/ui/Reading.h"

#include <filesystem>
#include <gmock/gmock.h>

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

/// Remembers how commands ended: "build.move 0", or "build.move 24" when no answer came.
struct Caller : Object {
    // In the order in which the callbacks ran. A command that was cancelled or dropped as a repeat
    // leaves no entry, so a missing one is evidence too.
    std::vector<std::string> outcomes;

    // The type and the check decide whether the command is dropped as a repeat; with the defaults
    // it is sent regardless. The callback has this Caller as its target, by which cancelForTarget
    // finds it. The command is made with new and given up by sendAndRelease.
    CommandBase* command(const std::string& name, CheckType type = CheckType::AlwaysSend, Dictionary* check = nullptr) {
        auto* made = new CommandBase(name, type, check);
        made->setCallback(Callback::create(this, [this, name](Object* result) {
            outcomes.push_back(name + " " + std::to_string(dynamic_cast<NetResult*>(result)->getErrorCode()));
        }));
        return made;
    }
    void send(const std::string& name) { command(name)->sendAndRelease(); }
    std::vector<std::string> take() { return std::exchange(outcomes, {}); }
};

/// A game in the city, with its server.
class TransportTest : public testing::Test {
protected:
    // The store is deleted before it is opened, so that nothing from an earlier test is read. The
    // log level is lowered to warnings because several tests look for one in logged.
    TransportTest() {
        std::filesystem::remove(storePath);
        KeyValueStore::shared().open(storePath);
        Clock::shared().setWallTime(1'700'000'000'000);
        scenes().currentSceneId = 1;
        setLogLevel(LogLevel::Warning);
        setLogListener([](LogLevel, std::string_view message) { logged.emplace_back(message); });
        logged.clear();
        for (auto* name : {"a", "b", "c", "login", "login.init"}) hear(name);
    }
    // The order counts: views go first, then the commands still under way, then a second of frames
    // for queued tasks, and after that the controller and the data those tasks may still use. The
    // clock and the scene are shared by the whole process and are set back for the next test.
    ~TransportTest() override {
        popups().removeAllPopupView();
        setLogListener(nullptr);
        setLogLevel(LogLevel::Error);
        transport().clearAllRequest();
        pass(1);  // for what the task queue still holds
        NetController::purgeShared();
        GlobalData::purgeData();
        scenes().currentSceneId = 0;
        Clock::shared().followSystem();
    }

    /// The server notes the command and leaves it without an answer when `isSilent`.
    void hear(const std::string& name) {
        // The lambda reads isSilent when a command arrives, not when hear is called, so a test may
        // switch it at any time, also for commands that were registered in the constructor.
        server.on(name, [this, name](const Dictionary&, Reply& reply) {
            received.push_back(name);
            if (isSilent) reply.withhold();
        });
    }
    // A remainder smaller than a step still takes a whole one: pass(0.12f) makes three steps, 0.15
    // seconds.
    static void pass(float seconds) {
        for (float step = 0.05f; seconds > 0; seconds -= step) Director::shared().step(step);
    }
    static void post(NewsName news) { CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news); }
    // Connecting sends the login command by itself; the login data are then marked as come by
    // hand. The received list is empty afterwards, so tests need not count this log-in. A failed
    // ASSERT leaves this helper but not the test that called it.
    void logIn() {
        transport().connect();
        pass(1);
        applyLoginData();
        ASSERT_THAT(takeReceived(), ElementsAre("login"));
    }
    /// The player has been without a network for so long that he is asked whether to try again.
    YesNoDialog& questionAfterOutage() {
        // 21 seconds are enough for the three failures after which the question is raised. The
        // network is back on return, but no frame has run since, so the game does not know it yet.
        // The cast throws if the popup in front is of another kind.
        server.hasNetwork = false;
        server.loseConnection();
        pass(21);
        server.hasNetwork = true;
        return dynamic_cast<YesNoDialog&>(*popups().getCurrentPopupView());
    }
    // The flag is set before the news goes out, so that whoever hears the news finds the data
    // complete.
    static void applyLoginData() {
        state().isInitFinish = true;
        post(News::loginDataCame);
    }
    /// What the player reads on the dialog in front.
    static std::vector<std::string> asked() { return textsOn(popups().getCurrentPopupView()); }
    std::vector<std::string> takeReceived() { return std::exchange(received, {}); }

    // Static because the log listener captures no fixture. It outlives a test and is therefore
    // cleared in the constructor.
    static inline std::vector<std::string> logged;
    std::string storePath = testing::TempDir() + "transport.json";
    PracticeServer server;
    std::vector<std::string> received;
    bool isSilent = false;
    Ref<Caller> heldCaller = make<Caller>();  // calls that wait keep it
    // Must stay below heldCaller, since members are initialised in the order of their declaration.
    Caller& caller = *heldCaller;
};

// Sends one value of each kind and compares kinds on the server's side, then reads the reply, in
// which numbers and flags have become text.
TEST_F(TransportTest, ValuesKeepTheirKindOnTheWayAndRepliesComeAsText) {
    logIn();
    Ref<Dictionary> sent = Dictionary::create();
    auto* numbers = IntArray::create();
    for (int number : {3, 1, 2}) numbers->add(number);
    auto* rows = Array::create();
    rows->add(parseJsonDictionary(R"({"name": "Große 😀"})"));
    rows->add(7);
    rows->add(1.5f);
    sent->set("int", -5);
    sent->set("flag", true);
    // 2 to the 40th is 1,099,511,627,776, too large for 32 bits, so it arrives whole only if it
    // travels as a long.
    sent->set("long", int64_t(1) << 40);
    sent->set("float", 0.25f);
    sent->set("text", "城堡");
    sent->set("numbers", numbers);
    sent->set("rows", rows);
    sent->set("nothing", Dictionary::create());

    std::string request;
    server.on("kinds", [&](const Dictionary& params, Reply& reply) {
        request = writeJson(&params);
        for (auto& [key, value] : *sent) EXPECT_TRUE(typeid(*params.object(key)) == typeid(*value)) << key;
        reply.set("gold", 5);
        reply.params->set("rows", parseJson(R"([{"open": true}, [1.5], "x"])"));
    });
    Ref<Dictionary> answer;
    auto* command = new CommandBase("kinds");
    for (auto& [key, value] : *sent) command->putParam(key, value.get());
    // A double has no counterpart on the way. It is left out with a warning, while the rest of the
    // command still goes.
    command->putParam("precise", 0.1);
    command->setSuccessCallback(Callback::create(
        nullptr, [&](Object* result) { answer = dynamic_cast<Dictionary*>(dynamic_cast<NetResult*>(result)->getData()); }));
    // References that the sending makes on the Java side have to be given back within the call;
    // the table for them is limited, and a few left over by each command would fill it.
    size_t references = java::localReferences();
    command->sendAndRelease();
    EXPECT_EQ(java::localReferences(), references);
    pass(0.2f);

    // Added after the sending, so that the loop also looks for this key, which the command puts
    // into the request by itself. Its value here is not compared.
    sent->set("cmdBaseTime", "x");
    for (auto& [key, value] : *sent) EXPECT_THAT(request, testing::HasSubstr(key));
    EXPECT_THAT(request, testing::HasSubstr(R"([{"name":"Große 😀"},7,1.5])"));
    EXPECT_THAT(request, Not(testing::HasSubstr("precise")));
    EXPECT_THAT(logged, Contains("dicionaryToSFSObject: unknown object for precise"));
    ASSERT_TRUE(answer);
    EXPECT_EQ(writeJson(answer), R"({"gold":"5","rows":[{"open":"true"},["1.5"],"x"]})");
}

// The rows give a text and the number integer64 makes of it; the text itself has to come back
// unchanged. Both ends of the 64-bit range already count as outsized and yield 0. 3e40ab is read
// up to the 3, and 12.50 loses its fraction. 5000000000000000001 keeps its last digit, which it
// would lose on a way through a double, where neighbours of that size lie 1024 apart.
TEST_F(TransportTest, WhatLooksLikeANumberKeepsItsTextAndOutsizedOnesCountAsNothing) {
    const std::pair<const char*, int64_t> cases[] = {{"9223372036854775807", 0},
                                                     {"-9223372036854775808", 0},
                                                     {"1e300", 0},
                                                     {"3e40ab", 3},
                                                     {"1.7E12", 1'700'000'000'000},
                                                     {"1E5", 100'000},
                                                     {"12.50", 12},
                                                     {"007", 7},
                                                     {"5000000000000000001", 5000000000000000001}};
    for (auto [text, number] : cases) {
        auto dictionary = java::callNative(Java_org_jor_Qo_Net_nativeCCDictionary);
        java::callNative(Java_org_jor_Qo_Net_nativeAddStringToCCDictionary, dictionary, "gold", text);
        // The handle given to Java is the address of the object.
        auto* reply = reinterpret_cast<Dictionary*>(dictionary);
        EXPECT_EQ(reply->text("gold"), text);
        EXPECT_EQ(reply->integer64("gold"), number);
        // Whoever asked for the dictionary owns it, so it is released once here.
        reply->release();
    }
}

TEST_F(TransportTest, CommandsThatRepeatOthersAreDropped) {
    logIn();
    // Without answers the first command stays under way, and the second has something to be
    // compared with.
    isSilent = true;
    auto params = [](const char* json) { return parseJsonDictionary(json); };
    // The check is held against the parameters of the command already under way, not against those
    // of the new one, which has none here.
    struct Case {
        const char* first;
        CheckType type;
        const char* check;  // null for none
        bool isSent;
    };
    // SameName drops whatever the values are. SameValues drops when each value of the check is
    // found again in the first command: 1 against 2 is sent, and so is 1 against "1", as the kinds
    // differ. A key that the first command lacks makes a difference, while cmdBaseTime does not.
    // Lists are not taken as equal even when they look alike, and without a check nothing is
    // dropped.
    const Case cases[] = {
        {"{}", CheckType::AlwaysSend, "{}", true},
        {R"({"id": 1})", CheckType::SameName, nullptr, false},
        {R"({"id": 1})", CheckType::SameValues, R"({"id": 1})", false},
        {R"({"id": 1})", CheckType::SameValues, R"({"id": 2})", true},
        {R"({"id": 1})", CheckType::SameValues, R"({"id": "1"})", true},
        {R"({"id": "1", "on": true, "part": 0.5})", CheckType::SameValues, R"({"id": "1", "on": true, "part": 0.5})", false},
        {R"({"id": 1})", CheckType::SameValues, R"({"id": 1, "page": 2})", true},
        {R"({"id": [1]})", CheckType::SameValues, R"({"id": [1]})", true},
        {"{}", CheckType::SameValues, R"({"cmdBaseTime": "0"})", false},
        {"{}", CheckType::SameValues, nullptr, true},
    };
    for (auto& [first, type, check, isSent] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", first, check ? check : "-"));
        // Takes away the unanswered commands of the case before, which would otherwise be found as
        // repeats.
        transport().clearAllRequest();
        auto* sent = caller.command("a");
        for (auto& [key, value] : *params(first)) sent->putParam(key, value.get());
        sent->sendAndRelease();
        // Stands between the two, so that the repeat has to be found further back than the latest
        // command.
        caller.send("b");
        caller.command("a", type, check ? params(check) : nullptr)->sendAndRelease();
        pass(0.2f);
        EXPECT_EQ(std::ranges::count(takeReceived(), "a"), isSent ? 2 : 1);
    }
    // Neither the dropped repeats nor the commands cleared away have called back.
    EXPECT_THAT(caller.outcomes, IsEmpty());
}

TEST_F(TransportTest, CommandsWaitForConnectionThenForTheLoginData) {
    caller.send("a");
    caller.send("b");
    // Dropped although the first a has not left yet: commands that are still waiting count as
    // under way. This is why the outcomes below name a once.
    caller.command("a", CheckType::SameName)->sendAndRelease();
    EXPECT_TRUE(transport().isProcessing());
    pass(1);
    caller.send("c");
    pass(1);
    // The line stands, yet apart from the log-in nothing may go out before the login data are
    // there.
    EXPECT_THAT(takeReceived(), ElementsAre("login"));

    applyLoginData();
    // What has waited goes out one by one: after 0.7 seconds a has arrived, after 1.2 seconds b,
    // and c after that.
    pass(0.7f);
    EXPECT_THAT(takeReceived(), ElementsAre("a"));
    pass(0.5f);
    EXPECT_THAT(takeReceived(), ElementsAre("b"));
    pass(1);
    EXPECT_THAT(caller.take(), ElementsAre("a 0", "b 0", "c 0"));
    EXPECT_FALSE(transport().isProcessing());
}

TEST_F(TransportTest, ACommandSentWhileTheLoginDataAreReadGoesOutAfterThem) {
    transport().connect();
    pass(1);
    // Here the news comes before the flag, as while the data are still being read. Commands sent
    // in between must be held and not lost, and must go out once the flag is set.
    post(News::loginDataCame);
    state().isInitRunning = true;
    caller.send("a");
    caller.send("b");
    pass(0.7f);
    state().isInitFinish = true;
    pass(1.5f);
    EXPECT_THAT(caller.take(), ElementsAre("a 0", "b 0"));
}

TEST_F(TransportTest, ACommandSentBeforeTheLossIsKnownGetsItsLogIn) {
    logIn();
    server.loseConnection();
    // No frame has run since the loss, so the game still takes the line for good. On the new line
    // the log-in precedes a, which need not wait for login data, as those of the first log-in
    // still hold. The fresh data are fetched last.
    caller.send("a");
    pass(3.5f);
    EXPECT_THAT(takeReceived(), ElementsAre("login", "a", "login.init"));
}

TEST_F(TransportTest, WhoLeavesWhileCommandsFailHearsNoMoreOfThem) {
    Weak<NetController> line = &transport();
    server.isOpen = false;
    caller.send("a");
    sendOrDoubt(new CommandBase("b"));
    line->clearRequestQueue();
    // The failures of a and b are still to be told in later frames. Taking the controller away now
    // must silence them, and nothing they hold may keep the controller alive, which the Weak
    // pointer shows.
    NetController::purgeShared();
    pass(1);
    EXPECT_THAT(caller.take(), IsEmpty());
    EXPECT_FALSE(line.get()) << "it would listen, and hold what was paid, in the next game";
}

TEST_F(TransportTest, OnANewLineTheLogInGoesFirstAndOnce) {
    logIn();
    cutLine(server);
    for (int failure = 0; failure < 30; ++failure) caller.send("b");
    transport().clearRequestQueue();  // each failure is told in a frame of its own, and raises a doubt
    pass(1);
    // Two more log-ins on top of the one that a new line sends by itself. One may arrive, and it
    // has to be ahead of a.
    for (int attempt = 1; attempt <= 2; ++attempt) (new LoginCommand)->sendAndRelease();
    caller.send("a");
    server.isOpen = true;
    // Cuts short the pause before the next attempt, which has grown with the failures.
    transport().hurry();
    pass(4);
    EXPECT_THAT(takeReceived(), ElementsAre("login", "a", "login.init"));
}

TEST_F(TransportTest, ALogInThatWasLostWithItsLineIsNotWaitedFor) {
    isSilent = true;
    transport().connect();
    pass(1);
    // The log-in has reached the server but will not be answered. It has to be forgotten along
    // with its line, or the next line would wait for it and send none; the count of 0 at the end
    // shows that it has gone.
    server.loseConnection();
    pass(1);
    isSilent = false;
    transport().hurry();
    pass(1);
    EXPECT_THAT(takeReceived(), ElementsAre("login", "login"));
    EXPECT_EQ(transport().countUnderWay(), 0);
}

TEST_F(TransportTest, CommandsWithoutAnswerFailAfterAMinute) {
    logIn();
    isSilent = true;
    caller.send("a");
    caller.send("b");
    pass(59);
    EXPECT_THAT(caller.outcomes, IsEmpty());
    EXPECT_THAT(takeReceived(), ElementsAre("a", "b"));
    // 66 seconds in all: both have failed by now, and fresh data are asked for once, not once for
    // each.
    pass(7);
    EXPECT_THAT(caller.take(), ElementsAre("a 24", "b 24"));
    EXPECT_THAT(takeReceived(), ElementsAre("login.init"));

    isSilent = false;
    // The failure has already been told, so an answer that comes late must not call back a second
    // time.
    server.push("a");  // the answer comes after all
    pass(0.2f);
    EXPECT_THAT(caller.outcomes, IsEmpty());
}

TEST_F(TransportTest, WhatIsNotAnsweredFailsAlsoWhenTheDevicesClockIsSetBack) {
    logIn();
    isSilent = true;
    caller.send("a");
    // One hour back. Were the age of a command taken from the wall clock, a would have to wait an
    // hour longer; it still fails within 70 seconds. The second half asks the same of the watch
    // over the line itself.
    Clock::shared().setWallTime(Clock::shared().wallTime() - 3'600'000);
    caller.send("b");
    pass(70);
    EXPECT_THAT(caller.take(), ElementsAre("a 24", "b 24"));

    takeReceived();
    Clock::shared().setWallTime(Clock::shared().wallTime() - 3'600'000);
    (new InitCommand)->sendAndRelease();
    isSilent = false;
    pass(100);
    EXPECT_THAT(takeReceived(), Contains("login")) << "the line is dead";
}

TEST_F(TransportTest, ALineOnWhichNothingComesAnyMoreIsMadeAnew) {
    std::optional<java::Class> client;
    for (bool isDead : {false, true, true}) {
        logIn();
        isSilent = true;
        (new InitCommand)->sendAndRelease();
        // The living line is silent about login.init for 60 seconds but brings a push every 10.
        // The dead one brings nothing for 90. In the first case it is enough to ask again, in the
        // other the line is given up and a log-in precedes the question.
        for (int time = 0; time < (isDead ? 9 : 6); ++time) {
            pass(10);
            if (!isDead) server.push("a");
        }
        isSilent = false;
        takeReceived();
        pass(12);
        if (isDead) EXPECT_THAT(takeReceived(), ElementsAre("login", "login.init"));
        else EXPECT_THAT(takeReceived(), ElementsAre("login.init")) << "only this answer was lost";
        // Ends the round like a log-out, after which the game makes no line by itself; the flag
        // has to be taken back before the next logIn.
        transport().leave();
        transport().clearAllRequest();
        transport().setIsLogout(false);
        pass(1);
        // In the last round, the client reports a line as lost also when the game itself has hung up.
        if (isDead) client.emplace("org/jor/Qo/Net").method("disconnect", [this] { server.loseConnection(); });
    }
}

TEST_F(TransportTest, ALossThatTheClientKeepsToItselfIsFoundAndTheSlowNextLineLeftInPeace) {
    logIn();
    isSilent = true;
    caller.send("a");
    (new InitCommand)->sendAndRelease();
    pass(1);
    // Goes past the controller, which is told nothing and can notice the loss only by the missing
    // answers.
    SocketClient::disconnect();
    isSilent = false;
    // The next line needs 12 seconds. It must not be taken for dead and torn down while it is
    // being made, or no log-in would ever arrive.
    server.delay = 12;
    takeReceived();
    pass(68);
    EXPECT_THAT(caller.outcomes, ElementsAre("a 24"));
    pass(40);
    EXPECT_THAT(takeReceived(), Contains("login"));
}

TEST_F(TransportTest, ALogInWithoutAnswerIsTriedOnANewLine) {
    logIn();
    isSilent = true;
    server.loseConnection();
    pass(6);
    EXPECT_THAT(takeReceived(), ElementsAre("login"));
    pass(90);
    isSilent = false;
    pass(12);
    // Covers the 102 seconds since the last take: the unanswered log-in was followed by a single
    // new one, and the fresh data came after it.
    EXPECT_THAT(takeReceived(), ElementsAre("login", "login.init"));
}

TEST_F(TransportTest, FreshDataComeAlsoWhileSomethingElseIsAlwaysUnanswered) {
    logIn();
    isSilent = true;
    // Takes the place of the fixture's handler, so that login.init is answered although the other
    // commands are not.
    server.on("login.init", [this](const Dictionary&, Reply& reply) {
        received.push_back("login.init");
        reply.set("uid", "1");
    });
    // A command stays open for about a minute and a new one follows every 35 seconds, so there is
    // no moment at which nothing is missing. Fresh data must not wait for such a moment.
    for (auto* name : {"a", "b", "a", "b", "a"}) {
        caller.send(name);
        pass(35);
    }
    EXPECT_THAT(takeReceived(), Contains("login.init"));
}

TEST_F(TransportTest, ALostReplyIsMissedAlsoWhenTheSameIsAskedAgainAndAgain) {
    logIn();
    isSilent = true;
    caller.send("a");
    pass(0.2f);
    isSilent = false;
    // Seven answered commands of the same name over 70 seconds. Their answers must not be credited
    // to the first, which has to fail once and no more than once.
    for (int time = 0; time < 7; ++time) {
        caller.send("a");
        pass(10);
    }
    EXPECT_THAT(caller.take(), Contains("a 24").Times(1));
}

TEST_F(TransportTest, ALostReplyIsMissedAlsoWhenTheSameIsToldOfOtherTiles) {
    logIn();
    // The reply repeats the tile, since its name alone cannot tell which of two open questions it
    // answers. The one for tile 1 is withheld.
    server.on("world.scout.detail", [](const Dictionary& request, Reply& reply) {
        reply.set("point", request.integer("point"));
        if (request.integer("point") == 1) reply.withhold();
    });
    auto ask = [this](int tile) {
        sendAndHear(new WorldScoutDetailCommand(tile), &caller, [this, tile](NetResult* result) {
            caller.outcomes.push_back(fmt::format("{} {}", tile, result->getErrorCode()));
        });
    };
    ask(1);
    for (int time = 0; time < 7; ++time) {
        ask(2);
        pass(10);
    }
    EXPECT_THAT(caller.take(), Contains("1 24").Times(1));
}

TEST_F(TransportTest, WhatIsAskedAnewAtEachAnswerIsNoOlderThanItIs) {
    logIn();
    int failures = 0;
    // A std::function, because the callback has to call ask again by name.
    std::function<void()> ask = [&] {
        sendAndHear(new CommandBase("a"), &caller, [&](NetResult* result) {
            failures += !result->isSuccess();
            ask();
        });
    };
    ask();
    // At any moment one a is open, for more than a minute altogether, but none of them is old. The
    // age has to be that of the single command and not of its name.
    pass(70);
    // The callbacks refer to locals of this test, so the last question must be gone before they
    // are.
    transport().clearAllRequest();
    EXPECT_EQ(failures, 0);
}

TEST_F(TransportTest, FailuresComeOneAFrame) {
    for (auto* name : {"a", "b", "c"}) caller.send(name);
    // Nothing is told within the call itself, as the caller may not be ready to be called back.
    // The next frames tell one failure each.
    transport().clearRequestQueue();
    EXPECT_THAT(caller.outcomes, IsEmpty());
    Director::shared().step();
    EXPECT_THAT(caller.take(), ElementsAre("a 24"));
    // Sends a new command from the task queue while failures are still being told. It must neither
    // push b and c aside nor be counted among the failures.
    CCAsyncTask::sharedTaskManager()->push(Callback::create(nullptr, [&](Object*) { caller.send("a"); }));
    Director::shared().step();
    Director::shared().step();
    EXPECT_THAT(caller.take(), ElementsAre("b 24", "c 24"));
}

TEST_F(TransportTest, ALostConnectionIsMadeAnew) {
    logIn();
    isSilent = true;
    caller.send("a");
    pass(0.2f);
    cutLine(server);
    pass(0.2f);
    // The loss is known, so the command fails at once and does not use up its minute.
    EXPECT_THAT(caller.take(), ElementsAre("a 24"));
    pass(6);
    EXPECT_FALSE(transport().isConnected());

    server.isOpen = true;
    isSilent = false;
    takeReceived();
    pass(10);
    EXPECT_THAT(takeReceived(), ElementsAre("login", "login.init"));
    caller.send("b");
    pass(0.2f);
    EXPECT_THAT(caller.take(), ElementsAre("b 0"));
}

TEST_F(TransportTest, WithoutNetworkThePlayerIsAskedAfterThreeFailures) {
    logIn();
    server.hasNetwork = false;
    server.loseConnection();
    // The third failure falls between 16 and 21 seconds after the loss; until then the player is
    // left in peace.
    pass(16);
    EXPECT_THAT(asked(), IsEmpty());
    pass(5);
    EXPECT_THAT(asked(), Contains(textFor(Text::noLongerConnected)));

    server.hasNetwork = true;
    dynamic_cast<YesNoDialog&>(*popups().getCurrentPopupView()).keyPressedBtnClose();
    pass(6);
    EXPECT_TRUE(transport().isConnected()) << "who waves the question away is not left without a server";
}

TEST_F(TransportTest, TheQuestionAboutTheLineClosesWhenThatIsBackThoughNothingWaitsForIt) {
    logIn();
    questionAfterOutage();
    // The player has not answered and no command waits. The game has gone on trying by itself
    // behind the question.
    pass(6);
    EXPECT_TRUE(transport().isConnected());
    EXPECT_FALSE(popups().getCurrentPopupView()) << "there is nothing left to try";
    EXPECT_THAT(takeReceived(), ElementsAre("login", "login.init"));
}

TEST_F(TransportTest, WhoHasNoNetworkForLongIsAskedOnceAtATime) {
    logIn();
    server.hasNetwork = false;
    server.loseConnection();
    // Time for many more than three failures, which must not pile up one dialog on another.
    pass(90);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    dynamic_cast<YesNoDialog&>(*popups().getCurrentPopupView()).keypressedBtnOk();
    pass(1);
    EXPECT_THAT(asked(), IsEmpty());
    // After the player's OK the counting begins anew, so he is asked again after a further three
    // failures.
    pass(21);
    EXPECT_THAT(asked(), Contains(textFor(Text::noLongerConnected))) << "it was in vain";
}

TEST_F(TransportTest, ALineIsRepairedAlsoWhenItsMakingWasDisturbed) {
    logIn();
    auto& question = questionAfterOutage();
    // Slows the making of the line, so that the disturbance below falls into the middle of it.
    server.delay = 1;
    question.keypressedBtnOk();
    transport().clearRequestQueue();  // as when the player has been away for a moment
    pass(3);
    ASSERT_TRUE(transport().isConnected());
    // The line came about in spite of the disturbance. This second loss shows that no trace of the
    // disturbed attempt keeps the game from making the next one.
    server.loseConnection();
    pass(8);
    EXPECT_TRUE(transport().isConnected());
}

TEST_F(TransportTest, WhoHasLeftIsNotCalledBack) {
    logIn();
    transport().leave();
    caller.send("a");  // as a view may that closes last
    pass(31);
    EXPECT_FALSE(transport().isConnected());
    // The line is not merely down: no attempt to make one has failed either.
    EXPECT_THAT(logged, Not(Contains(HasSubstr("no connection to"))));
}

TEST_F(TransportTest, WhoIsAwayNeedsNoConnection) {
    logIn();
    caller.send("a");
    // While the game is paused, a loss still ends what was open, but no new line is made.
    state().isPause = true;
    server.loseConnection();
    pass(30);
    EXPECT_THAT(caller.take(), ElementsAre("a 24"));
    EXPECT_FALSE(transport().isConnected());
}

TEST_F(TransportTest, ALineThatIsBeingMadeEndsWhenThePlayerGoesElsewhere) {
    java::CallRecorder calls;
    // No frame runs between these three calls, so the first line is still being made when the
    // address changes. It has to be hung up, and a single log-in arrives, the one on the new line.
    transport().connect();
    transport().moveTo("far", 9934, "ZEM2");
    transport().connect();
    pass(0.5f);
    EXPECT_THAT(calls.take(), testing::IsSupersetOf({HasSubstr("disconnect"), HasSubstr("far")}));
    pass(1);
    EXPECT_THAT(takeReceived(), ElementsAre("login"));
}

TEST_F(TransportTest, OneLineIsMadeAtATime) {
    java::CallRecorder calls;
    auto connections = [&] {
        // take empties the recorder, so each call counts the attempts since the one before.
        return std::ranges::count_if(calls.take(), [](auto& call) { return call.starts_with("Net.connect("); });
    };
    // Long enough that the line is still being made when c is sent after 6 seconds; c has to wait
    // for it instead of starting another.
    server.delay = 12;
    caller.send("a");
    caller.send("b");
    pass(6);
    caller.send("c");
    pass(7);
    EXPECT_TRUE(transport().isConnected());
    EXPECT_EQ(connections(), 1) << "for all that waits";
    pass(12);
    applyLoginData();

    server.loseConnection();
    caller.send("a");  // before the news of the loss
    pass(11);
    EXPECT_EQ(connections(), 1) << "however often it is missed";
    pass(4);
    EXPECT_TRUE(transport().isConnected());

    // Without the delay refusals come quickly, and now further attempts are wanted: waiting for a
    // line is right only while it is still being made.
    server.delay = 0;
    cutLine(server);
    pass(16);
    EXPECT_GE(connections(), 2) << "a refusal ends an attempt";
}

/// A client need not say that a line is lost which the game has hung up, but may.
TEST_F(TransportTest, ARefusalSoonAfterHangingUpIsFollowedByAnotherTry) {
    logIn();
    server.isOpen = false;
    // The game itself hangs up here. The refusal that follows must not be mistaken for the
    // client's late word about the old line, or no further attempt would be made.
    transport().disconnect();
    caller.send("a");
    pass(1);
    server.isOpen = true;
    pass(15);
    EXPECT_TRUE(transport().isConnected());
}

TEST_F(TransportTest, AServerThatIsOutOfReachIsSoughtWhereItWasListed) {
    auto& settings = Settings::shared();
    // A copy, because Settings is shared with the other tests. The checks in the loop do not end
    // the test when they fail, so the line that puts it back is reached.
    const Settings usual = settings;
    struct Case {
        std::string domain, alternate;
        std::string host, alternateHost;
    };
    const std::string listed = "s7.kingdoms.com";
    // A domain, where there is one, replaces that of the listed host and keeps its first part: s7
    // with .spare.com gives s7.spare.com. Without a domain the listed host stays as it is.
    for (auto& [domain, alternate, host, alternateHost] : {Case{usual.serverDomain, usual.alternateServerDomain, listed, listed},
                                                           {"", ".spare.com", listed, "s7.spare.com"},
                                                           {".main.com", ".spare.com", "s7.main.com", "s7.spare.com"}}) {
        settings.serverDomain = domain;
        settings.alternateServerDomain = alternate;
        // A new controller, so that each case counts its failures from the beginning.
        NetController::purgeShared();
        ServerAccount{.ip = listed, .zone = "ZEM2", .port = 9934}.moveThere();
        std::vector<std::string> tried;
        for (int failure = 0; failure < 7; ++failure) {
            transport().changeAddress();
            tried.push_back(transport().getIp());
        }
        // Four times the usual host, twice the alternate one, then the usual one again. The port
        // stays the same throughout.
        EXPECT_THAT(tried, ElementsAre(host, host, host, host, alternateHost, alternateHost, host));
        auto stored = ServerAccount::stored();
        EXPECT_EQ(fmt::format("{}:{}", stored.ip, stored.port), host + ":9934");
        EXPECT_EQ(transport().getPort(), 9934);
    }
    settings = usual;

    java::CallRecorder calls;
    // Port 0 stands for one that is not known; 9933 is used in its place.
    transport().moveTo("s8.kingdoms.com", 0, "ZEM2");
    transport().connect();
    EXPECT_THAT(calls.take(), Contains(HasSubstr("9933"))) << "where no port is known";
}

// Lets go of itself in the middle of its own callback, as a view does that closes on an answer.
struct View : Object {
    explicit View(bool& isAlive) : isAlive(isAlive) { isAlive = true; }
    ~View() override { isAlive = false; }
    void onAnswer(NetResult*) {
        *home = nullptr;
        // Touches the view after its keeper has let go of it. This works only as long as the
        // running callback holds the view itself.
        ++answers;
    }
    // Lies with the test and not in the view, as it is read after the view has ended.
    bool& isAlive;
    Ref<View>* home = nullptr;  // who keeps the view
    int answers = 0;
};

TEST_F(TransportTest, ACallbackMayCloseItsOwnView) {
    logIn();
    bool isAlive = false;
    Ref<View> view = make<View>(isAlive);
    view->home = &view;
    auto* command = new CommandBase("a");
    command->setCallback(Callback::create(view.get(), &View::onAnswer));
    command->sendAndRelease();
    pass(0.2f);
    EXPECT_FALSE(view);
    EXPECT_FALSE(isAlive);
}

TEST_F(TransportTest, NobodyHearsWhatHeCancelled) {
    logIn();
    Ref<Caller> other = make<Caller>();
    caller.send("a");
    other->send("b");
    // Cancelling takes away the callback, not the command: the server still receives a, and the
    // other caller still hears of b.
    transport().cancelForTarget(&caller);
    pass(0.2f);
    EXPECT_THAT(takeReceived(), ElementsAre("a", "b"));
    EXPECT_THAT(caller.outcomes, IsEmpty());
    EXPECT_THAT(other->outcomes, ElementsAre("b 0"));
}

TEST_F(TransportTest, NobodyHearsOfAFailureThatHeCancelledJustInTime) {
    logIn();
    isSilent = true;
    caller.send("a");
    // Makes a fail, but its callback is due in a later frame. The cancelling falls in between and
    // has to reach failures that are already waiting to be told.
    transport().disconnect();
    transport().cancelForTarget(&caller);
    pass(0.2f);
    EXPECT_THAT(caller.outcomes, IsEmpty());
}

TEST_F(TransportTest, ACallbackMayLogOut) {
    logIn();
    // What belongs to the device or has yet to be paid out must outlive the log-out: the platform,
    // the device's id and the pending pushes. The player's gold must not.
    state().platform = "store";
    state().gaidFromDevice = "device";
    player().gold = 7;
    state().pendingPayPushes = {parseJsonDictionary(R"({"cmd": "push.pay"})")};
    auto* command = new CommandBase("a");
    command->setCallback(Callback::create(nullptr, [&](Object*) {
        Ref<LogoutCommand> logout = make<LogoutCommand>();
        // The log-out is handled while another command's callback is running. The data are
        // therefore kept until that has returned, as the gold of 7 shows, and purged afterwards.
        logout->handleRecieve(parseJsonDictionary(R"({"cmd": "logout", "params": {"zoneName": "zem"}})"));
        EXPECT_EQ(player().gold, 7);  // still here for whoever called
    }));
    command->sendAndRelease();
    caller.send("b");
    pass(0.5f);

    EXPECT_EQ(player().gold, 0);
    EXPECT_EQ(state().platform, "store");
    EXPECT_EQ(state().gaidFromDevice, "device");
    EXPECT_EQ(state().pendingPayPushes.size(), 1u);
    EXPECT_FALSE(transport().isConnected());
    EXPECT_THAT(caller.outcomes, IsEmpty());
    takeReceived();

    transport().connect();
    // After the log-out the login data no longer count as there, so c waits while the log-in goes
    // through, and it does so once although connect asks for it too.
    caller.send("login");
    caller.send("c");
    pass(0.5f);
    EXPECT_THAT(takeReceived(), ElementsAre("login"));
}

TEST_F(TransportTest, TheServerLogsOutToo) {
    logIn();
    (new LogoutCommand)->sendAndRelease();
    pass(0.5f);
    EXPECT_FALSE(transport().isConnected());
    // While this flag stands, the game counts as logged out; it has to be taken back before a new
    // log-in.
    EXPECT_TRUE(transport().getIsLogout());
    EXPECT_FALSE(state().isInitFinish);
}

TEST_F(TransportTest, WhoLogsOutIsOutAtOnceAndStaysOutWithoutAnAnswer) {
    logIn();
    // This handler leaves no note in received, so the empty list below speaks of what follows the
    // log-out: the loss of the line must not bring about a new log-in.
    server.on("logout", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    LogoutCommand::logOut();
    pass(0.1f);
    EXPECT_FALSE(state().isInitFinish);
    server.loseConnection();
    pass(8);
    EXPECT_THAT(takeReceived(), IsEmpty());
}

// Java names objects by plain numbers, so a 0 or an object of another kind can arrive at each
// entry. Here an array stands in for a dictionary and for a response. Such calls are to be logged
// and ignored.
TEST_F(TransportTest, JavaMayNameNothing) {
    java::callNative(Java_org_jor_Qo_Net_nativeAddStringToCCDictionary, jlong(0), "key", "value");
    auto dictionary = java::callNative(Java_org_jor_Qo_Net_nativeCCDictionary);
    java::callNative(Java_org_jor_Qo_Net_nativeAddCCObjectToCCArray, jlong(0), dictionary);
    auto array = java::callNative(Java_org_jor_Qo_Net_nativeCCArray);
    java::callNative(Java_org_jor_Qo_Net_nativeAddStringToCCDictionary, array, "key", "value");
    java::callNative(Java_org_jor_Qo_Net_nativeAddCCObjectToCCArray, array, jlong(0));
    java::callNative(Java_org_jor_Qo_Net_nativeOnResponse, array);
    java::callNative(Java_org_jor_Qo_Net_nativeOnResponse, jlong(0));
    EXPECT_THAT(logged, Contains(testing::HasSubstr("Java names an object of the right kind")));
}

TEST_F(TransportTest, AReplyNestedBeyondAllSenseIsDropped) {
    logIn();
    // The smaller number has to come first: logged is not cleared in between, so a warning from
    // the larger one would be found in both rounds.
    for (int levels : {50, 100'000}) {
        auto message = java::callNative(Java_org_jor_Qo_Net_nativeCCDictionary);
        // Wraps the innermost dictionary levels - 1 times, so 50 gives 50 dictionaries in all,
        // which is still accepted. At 100,000 a walk that calls itself for each level could
        // exhaust the stack.
        for (int i = 1; i < levels; ++i) {
            auto around = java::callNative(Java_org_jor_Qo_Net_nativeCCDictionary);
            java::callNative(Java_org_jor_Qo_Net_nativeAddCCObjectToCCDictionary, around, "params", message);
            message = around;
        }
        java::callNative(Java_org_jor_Qo_Net_nativeAddStringToCCDictionary, message, "cmd", "push.pay");
        java::callNative(Java_org_jor_Qo_Net_nativeOnResponse, message);
        bool isDropped = std::ranges::any_of(logged, [](auto& line) { return line.find("nested in a sane way") != line.npos; });
        EXPECT_EQ(isDropped, levels > 50);
    }
}

TEST_F(TransportTest, TheStatusServiceTellsWhatToDo) {
    struct Case {
        HttpAnswer answer;
        std::string question, button;
    };
    // No answer at all leaves the player nothing but to quit. With a code other than 0 he reads
    // the service's own message; with 0 that message is passed over and he may try again.
    const Case cases[] = {
        {{.status = 0, .body = "", .error = "no route"}, textFor(Text::serversCannotBeReached), "Quit"},
        {{.status = 200, .body = R"({"zemerrcode": 3, "message": "Back at noon."})", .error = ""}, "Back at noon.", "Quit"},
        {{.status = 200, .body = R"({"zemerrcode": 0, "message": "x"})", .error = ""},
         textFor(Text::askToRetryServer),
         "Try again"},
    };
    for (auto& [answer, question, button] : cases) {
        transport().getServerStatusBack(answer);
        // Reads the dialog in front, so those of the earlier cases may stay open beneath it.
        EXPECT_THAT(asked(), testing::AllOf(Contains(question), Contains(button)));
    }
    transport().getServerStatusBack({.status = 200, .body = "<html>", .error = ""});
    EXPECT_THAT(logged, Contains("data error"));
}

}  // namespace
