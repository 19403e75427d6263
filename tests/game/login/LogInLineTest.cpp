/*
 * Drives the log-in and the reconnecting over lines that are refused, stay silent, break or are
 * merely slow. LogInLineTest adds setOff to the taps of LoadingSceneTest: it brings the player to
 * the start in one of three ways and spoils the line just before the attempt that counts. The
 * trouble is made through the settings and hooks of the shared `server`, and endTrouble takes most
 * of it back. Parameterised suites run one story over many stages, delays and answers, while the
 * plain tests cover single cases.
 */
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/mall/StoreView.h"
#include "game/login/ServerChangeCommand.h"
#include "game/net/NetController.h"
#include "game/net/News.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/WebServer.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/login/LoadingSceneTest.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/ui/Finding.h"

#include <atomic>

using namespace engine;

namespace {

/// Where the list of kingdoms should be, and nobody answers.
struct SilentPage {
    // The port changes only in the body, after all members are set up: by then usualPort has kept
    // the old value and web has a port to give.
    SilentPage() { Settings::shared().serverListPort = web.port; }
    ~SilentPage() { giveWay(); }
    void giveWay() const { Settings::shared().serverListPort = usualPort; }

    const int usualPort = Settings::shared().serverListPort;
    // Declared before web, whose callback counts here. Members are destroyed in reverse order, so
    // the counter outlives the server.
    std::atomic<int> requests = 0;
    WebServer web{[this](const std::string&) {
        ++requests;
        return "";
    }};
};

/// What he has done before in this game.
enum class Before { Nothing, LoggedOut, LeftForAnotherKingdom };

void PrintTo(Before before, std::ostream* out) {
    *out << std::array{"at the start", "after a log-out", "between two kingdoms"}[size_t(before)];
}

/// The way in on a bad line. Whoever waits sees so, reads what is wrong, and gets in as soon as the line is good again.
class LogInLineTest : public LoadingSceneTest {
protected:
    /// Runs `spoilLine` in the moment in which he sets off.
    void setOff(Before before, const std::function<void()>& spoilLine) {
        // Whoever has been in before first enters Ashmoor on a good line, so the line may be
        // spoilt only afterwards. Emptying `sent` makes later counts cover the second log-in
        // alone.
        if (before != Before::Nothing) {
            goIn("Ashmoor");
            passUntil(isIn);
            if (before == Before::LoggedOut) logOut();
            sent.clear();
        }
        spoilLine();
        if (before != Before::LeftForAnotherKingdom) return goIn("Ashmoor");
        // No taps here: the change is handed straight to the command, with the new kingdom nested
        // in the record, and the wait ends at the Loading scene.
        auto* other = recordOf({{"ip", "127.0.0.1"}, {"zone", "ZEM2"}, {"port", 9934}});
        ServerChangeCommand::follow(recordOf({{"uid", rowena}, {"serverInfo", other}}));
        passUntilSceneIs(SceneController::Loading);
    }
    static bool isIn() { return !isInScene(SceneController::Loading); }
    static bool isRead(const char* text) { return std::ranges::count(seen(), textFor(text)) > 0; }
    static bool isWheelTurning() { return firstOf<WaitInterface>(Director::shared().getRunningScene()); }
    static bool isAskedToTryAgain() { return std::ranges::count(textsOn(front()), textFor(Text::tryAgain)) > 0; }
    // Leaves a wiretap in place and does not touch a PoorLine, which needs its own heal().
    void endTrouble() {
        server.doorkeeper = nullptr;
        server.isOpen = server.hasNetwork = true;
        server.delay = 0;
    }
    void passUntilAsked(float mostSeconds) {
        // The unqualified name would find the passUntil of LoadingSceneTest, which takes no limit
        // in seconds.
        ASSERT_TRUE(PlayedGame::passUntil(isAskedToTryAgain, mostSeconds)) << testing::PrintToString(seen());
    }
    void beAwayForAMinute() {
        lookAway(*this, 60);
        pass(0.1f);
    }
};

TEST_F(LogInLineTest, WhoWaitsForTheKingdomsSeesSoAndReadsWhy) {
    SilentPage page;
    // Three taps 0.6 s apart and the 25 s after them make about 27 s, in which at most one request
    // may have gone out.
    for (int tap = 0; tap < 3; ++tap) {
        tapText(textFor(play));
        pass(0.6f);
        EXPECT_TRUE(isWheelTurning());
    }
    pass(25);
    EXPECT_LE(page.requests, 1) << "his taps leave the request alone that is under way";
    auto isTold = [] { return isRead(Text::stillLookingForServer); };
    EXPECT_FALSE(isTold());
    // Twice, because the notice has to go away and come back while the search lasts.
    for (int time = 0; time < 2; ++time) {
        EXPECT_TRUE(PlayedGame::passUntil(isTold, 31));
        EXPECT_TRUE(PlayedGame::passUntil(std::not_fn(isTold), 10));
    }
    EXPECT_FALSE(front());
    EXPECT_GE(page.requests, 2) << "the game has tried again by itself";

    page.giveWay();
    beAwayForAMinute();  // an open request may not outlive that
    tapText(textFor(enter));
    EXPECT_FALSE(isWheelTurning());
    passUntilSceneIs(SceneController::City);
}

TEST_F(LogInLineTest, WhoHasChosenAKingdomNeedNotWaitForANewerList) {
    server.showServerList(
        R"({"lastLoggedServer": "9", "serverList": [{"id": "1", "name": "Ashmoor", "ip": "127.0.0.1", "state": "free"}]})",
        "200 OK");
    tapText(textFor(play));
    passUntil([] { return isRead(Text::chooseYourKingdom); });
    pass(0.5f);
    // From here on no newer list arrives. The next tap on play starts a search that stays open,
    // and choosing Ashmoor from the list already there has to stop the wheel.
    SilentPage page;
    tapText(textFor(play));
    pass(0.6f);
    EXPECT_TRUE(isWheelTurning());
    tapText(textFor(Text::chooseYourKingdom));
    pass(0.5f);
    tapText("Ashmoor");
    EXPECT_FALSE(isWheelTurning());
    tapText(textFor(enter));
    EXPECT_TRUE(PlayedGame::passUntil([] { return isRead(Text::gatesAreOpening); }, 3));
}

TEST_F(LogInLineTest, NewsOfALineThatWasHungUpEndNoLaterLogIn) {
    auto line = PoorLine::unanswered(server);
    goIn("Ashmoor");
    passUntilAsked(46);
    tapText(textFor(Text::tryAgain));
    // The first `connected` belongs to the line that was given up, the second to the new attempt.
    // The loss posted next is thus late news, from which no question may come.
    PlayedGame::passUntil([this] { return posted.count(News::connected) == 2; });
    post(News::connectionLost);
    pass(1);
    EXPECT_FALSE(front());
}

TEST_F(LogInLineTest, OneQuestionAtATimeIsAsked) {
    server.isOpen = false;
    goIn("Ashmoor");
    passUntilAsked(46);
    pass(60);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_TRUE(isAskedToTryAgain());
    server.isOpen = true;
    PlayedGame::passUntil([] { return isInScene(SceneController::City); }, 40);
    EXPECT_FALSE(isAskedToTryAgain()) << "there is nothing left to try";
}

TEST_F(LogInLineTest, WhoTriesAgainTriesAtOnce) {
    server.isOpen = false;
    goIn("Ashmoor");
    passUntilAsked(46);
    tapText(textFor(Text::tryAgain));
    pass(1);
    server.isOpen = true;
    float seconds = 0;
    // Counts from the opening of the server in steps of 0.1 s: a line that stands after three
    // steps gives about 0.3. The cap of 60 ends the loop if none comes.
    for (; seconds < 60 && !server.isConnected(); seconds += 0.1f) pass(0.1f);
    EXPECT_LT(seconds, 1);
}

TEST_F(LogInLineTest, WhoPlaysReadsAgainAndAgainThatTheServerIsGone) {
    constexpr float longestSilence = 75;
    auto isTold = [] { return isRead(Text::serverIsSought); };
    logIn();
    dismissGreetings();
    // Lives outside the loop, since the third trouble fills it by reference and heal() is called
    // after each of them.
    PoorLine line;
    const std::pair<const char*, std::function<void()>> troubles[] = {
        {"refused lines", [this] { server.isOpen = false; }},
        {"lines that are never made", [this] { server.delay = 1000; }},
        {"silent lines", [&] { line = PoorLine::unanswered(server); }},
    };
    for (auto& [trouble, begin] : troubles) {
        begin();
        server.loseConnection();
        ASSERT_TRUE(city().startUpFunBuild(BuildingKey::storehouse, 0, false, 0));
        for (int time = 0; time < 2; ++time) {
            float seconds = 0;
            // A round counts as 3 s even if it ends early: a notice after 7 s ends the third round
            // and gives 9. One that comes only in the 25th round gives 75 and fails.
            for (; seconds < longestSilence && !isTold(); seconds += 3) {
                (new CommandBase("chat.get"))->sendAndRelease();  // however often something else asks for a line
                PlayedGame::passUntil(isTold, 3);
            }
            EXPECT_LT(seconds, longestSilence) << trouble;
            EXPECT_TRUE(PlayedGame::passUntil(std::not_fn(isTold), 10));
        }
        endTrouble();
        line.heal();
        constexpr float longestLogIn = 180;  // one that was swallowed is waited for
        EXPECT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }, longestLogIn + 20)) << trouble;
        EXPECT_EQ(city().getFunbuildById(BuildingKey::storehouse).state, BuildingState::Idle) << "he has long given up his order";
    }
}

/// What is wrong from the tap on "Enter game" on, and with what.
struct Trouble {
    // The values serve as index into the names in PrintTo, so both must keep the same order.
    enum Kind { Refused, Silent, Cut, Offline } kind;  // the last: the device has lost its network
    std::string stage;  // the first command that isn't answered as it should be; empty for the line itself
    float secondsToQuestion;
};

void PrintTo(const Trouble& trouble, std::ostream* out) {
    *out << std::array{"refused", "silent", "cut", "offline"}[trouble.kind] << " at "
         << (trouble.stage.empty() ? "line" : trouble.stage);
}

class LogInTrouble : public LogInLineTest, public testing::WithParamInterface<std::tuple<Before, Trouble, bool, bool>> {};

/// The server is sought also while he reads: he need not tap.
TEST_P(LogInTrouble, EndsWithAQuestionThatHeMayAnswer) {
    auto& [before, trouble, isAway, triesAgain] = GetParam();
    setOff(before, [this, &trouble = trouble] {
        // With an empty stage the line itself is bad, through one of the three settings below. Cut
        // has none here and takes effect only in the doorkeeper.
        bool isLineBad = trouble.stage.empty();
        server.isOpen = !isLineBad || trouble.kind != Trouble::Refused;
        server.hasNetwork = !isLineBad || trouble.kind != Trouble::Offline;
        server.delay = isLineBad && trouble.kind == Trouble::Silent ? 1000 : 0;
        // Stays in the server after setOff has returned, so it may read `trouble`, which belongs
        // to the test's parameter, but not the local isLineBad.
        server.doorkeeper = [&](const std::string& command, Reply& reply) {
            // Lets the log-in through unless it is the stage itself. Every other command meets the
            // trouble: with "login.init" as stage, "login" passes and what follows is refused or
            // withheld until endTrouble.
            if (command == "login" && trouble.stage != command) return false;  // the log-in alone, without data
            if (trouble.kind == Trouble::Refused) reply.refuse(Text::notEnoughGold);
            else reply.withhold();
            server.hasNetwork = trouble.kind != Trouble::Offline;
            if (trouble.kind == Trouble::Cut || trouble.kind == Trouble::Offline) server.loseConnection();
            return false;
        };
    });
    if (isAway) beAwayForAMinute();
    if (before != Before::LeftForAnotherKingdom) EXPECT_TRUE(isRead(Text::gatesAreOpening));
    passUntilAsked(trouble.secondsToQuestion);

    endTrouble();
    if (triesAgain) tapText(textFor(Text::tryAgain));
    bool isServerBusy = trouble.kind == Trouble::Silent && trouble.stage == "login";  // for all that the game can know
    // A tap on the question should bring him in within 30 s, mere waiting within 75. A silent
    // log-in can't be told from a slow one, so there even the tap gets 75.
    EXPECT_TRUE(PlayedGame::passUntil(isIn, triesAgain && !isServerBusy ? 30 : 75)) << testing::PrintToString(seen());
    EXPECT_FALSE(isAskedToTryAgain()) << "there is nothing left to try";
}

// One start, nine troubles, away or not, tap or not: 1 * 9 * 2 * 2 = 36 runs.
INSTANTIATE_TEST_SUITE_P(
    First, LogInTrouble,
    testing::Combine(testing::Values(Before::Nothing),
                     testing::Values(Trouble{Trouble::Refused, "", 46}, Trouble{Trouble::Silent, "", 46},
                                     Trouble{Trouble::Silent, "login", 46}, Trouble{Trouble::Cut, "login", 1},
                                     Trouble{Trouble::Offline, "login", 1}, Trouble{Trouble::Refused, "login.init", 46},
                                     Trouble{Trouble::Silent, "login.init", 46}, Trouble{Trouble::Cut, "login.init", 46},
                                     Trouble{Trouble::Offline, "login.init", 7}),
                     testing::Bool(), testing::Bool()));
INSTANTIATE_TEST_SUITE_P(Later, LogInTrouble,
                         testing::Combine(testing::Values(Before::LoggedOut, Before::LeftForAnotherKingdom),
                                          testing::Values(Trouble{Trouble::Refused, "", 46}, Trouble{Trouble::Offline, "", 2}),
                                          testing::Values(false), testing::Bool()));

/// In seconds: until the line stands, until the log-in is answered, and until a request for the data is. At first the server may
/// refuse all lines for a while.
struct SlowLine {
    // {1, 1, 1} leaves `refused` at 0, so lines are taken from the start, while {0, 0, 0, 2}
    // refuses them for the first 2 s.
    float connecting, logIn, data, refused = 0;
};

void PrintTo(const SlowLine& line, std::ostream* out) {
    *out << line.refused << " s, " << line.connecting << " s, " << line.logIn << " s, " << line.data << " s";
}

/// What he does when he is asked whether to try again.
enum class Patience { Waits, TriesAgain, ClosesTheQuestion };

class SlowWayIn : public LogInLineTest, public testing::WithParamInterface<std::tuple<Before, SlowLine, Patience>> {};

TEST_P(SlowWayIn, LeadsInWhateverThePlayerAnswers) {
    auto& [before, line, patience] = GetParam();
    setOff(before, [&, line = line] {
        server.isOpen = line.refused == 0;
        server.delay = line.connecting;
        // The server has one delay for everything, so it is set anew as each command comes in. The
        // earlier wiretap is called first and keeps hearing them all. `line` is copied because
        // this hook outlives setOff.
        server.wiretap = [this, line, noted = server.wiretap](const std::string& command, Dictionary* request) {
            noted(command, request);
            server.delay = command == "login" ? line.logIn : command == "login.init" ? line.data : 0;
        };
        server.doorkeeper = [](const std::string& command, Reply&) { return command != "login"; };  // its reply brings no data
    });
    // For {1, 70, 70} this gives 0 + 1 + 70 + 70 + 10 = 151 s, for {0, 0, 0, 8} it gives 16 + 10 =
    // 26 s.
    float longest = 2 * line.refused + line.connecting + line.logIn + line.data + 10;  // data are asked for every few seconds
    for (float waited = 0; waited < longest && !isIn(); waited += 1.5f) {
        // Looked at once per round of 1.5 s: with `refused` at 2 the rounds start at 0, 1.5 and 3,
        // so the server opens at 3.
        server.isOpen = waited >= line.refused;
        pass(1);
        if (isAskedToTryAgain() && patience == Patience::TriesAgain) tapText(textFor(Text::tryAgain));
        if (isAskedToTryAgain() && patience == Patience::ClosesTheQuestion) tap({20, 40});
        pass(0.5f);
    }
    EXPECT_TRUE(isIn()) << testing::PrintToString(seen());
    EXPECT_FALSE(isAskedToTryAgain());
    EXPECT_EQ(sent.count("login"), 1);
    EXPECT_LE(sent.count("login.init"), 5) << "a crowded server sends each of them all data";
}

const SlowLine slowLines[] = {{1, 1, 1}, {25, 25, 25}, {1, 50, 1}, {1, 70, 70}, {25, 1, 50}, {0, 0, 0, 2}, {0, 0, 0, 8}};
// Seven lines with three answers each make 21 runs. The later starts below only wait, which makes
// 2 * 7 = 14.
INSTANTIATE_TEST_SUITE_P(First, SlowWayIn,
                         testing::Combine(testing::Values(Before::Nothing), testing::ValuesIn(slowLines),
                                          testing::Values(Patience::Waits, Patience::TriesAgain, Patience::ClosesTheQuestion)));
INSTANTIATE_TEST_SUITE_P(Later, SlowWayIn,
                         testing::Combine(testing::Values(Before::LoggedOut, Before::LeftForAnotherKingdom),
                                          testing::ValuesIn(slowLines), testing::Values(Patience::Waits)));

TEST_F(LogInLineTest, WhoLooksAwayForAMomentWhileHeWaitsDoesNotWaitForAllOfItAgain) {
    server.delay = 25;
    goIn("Ashmoor");
    // Five times 9 s in front and 5 s away make 70 s. No stretch reaches the delay of 25 s, so a
    // wait that began anew after each glance would never end.
    for (int glance = 0; glance < 5; ++glance) {
        pass(9);
        lookAway(*this, 5);
    }
    EXPECT_TRUE(PlayedGame::passUntil([] { return isInScene(SceneController::City); }, 15));
    EXPECT_EQ(sent.count("login"), 1);
}

TEST_F(LogInLineTest, WhoLooksAwayWhileHisCityIsOnItsWayHasARightClock) {
    auto line = PoorLine::holding(server);
    goIn("Ashmoor");
    passUntil([] { return transport().isOpen("login"); });
    pass(0.1f);
    lookAway(*this, 25);
    pass(0.1f);
    line.heal();
    passUntilSceneIs(SceneController::City);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    // Dividing by ServerTime::second brings both clocks to seconds. One that had missed the 25 s
    // away would be far outside the limit of 2.
    EXPECT_NEAR(double(unixTime()), double(ServerTime::now()) / ServerTime::second, 2);
}

TEST_F(LogInLineTest, WhoGoesToBedWhileHisCityIsReadWakesUpInThatOfTheMorning) {
    goIn("Ashmoor");
    passUntil([] { return state().isInitRunning; });
    pass(0.1f);
    // Makes sure the reading is still under way, or else the nine hours would fall after it and
    // test something different.
    ASSERT_TRUE(state().isInitRunning);
    lookAway(*this, 9 * 3600);
    passUntilSceneIs(SceneController::City);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    EXPECT_THAT(Agreement::differences(server), testing::IsEmpty());
}

TEST_F(LogInLineTest, TheQuestionAboutTheNetworkLeavesHimWhereHeWasWhenThatIsBack) {
    logIn();
    dismissGreetings();
    openFullView(StoreView::create());
    server.hasNetwork = false;
    server.loseConnection();
    passUntilAsked(25);
    server.hasNetwork = true;
    // Nobody taps here: the question has to go by itself within 6 s and leave the store in front,
    // as it was before.
    EXPECT_TRUE(PlayedGame::passUntil(std::not_fn(isAskedToTryAgain), 6));
    EXPECT_TRUE(front<StoreView>());
}

/// Where the log-in stands when the line breaks, whether the client says so, and for how many seconds the player is away.
class LineBrokenMeanwhile : public LogInLineTest, public testing::WithParamInterface<std::tuple<std::string, bool, int>> {};

TEST_P(LineBrokenMeanwhile, IsMadeAnewWhenThePlayerIsBack) {
    auto& [stage, isTold, secondsAway] = GetParam();
    server.delay = stage.empty() ? 1000 : 0;
    server.doorkeeper = [&](const std::string& command, Reply& reply) {
        if (command == stage) reply.withhold();
        return false;
    };
    goIn("Ashmoor");
    pass(6);
    // The order matters: the line breaks while the game is in the background, and the trouble ends
    // before the return, so he comes back to a good line. The clock jumps in one step, without
    // frames in between.
    game.applicationDidEnterBackground();
    server.loseConnection();
    if (isTold) post(News::connectionLost);
    Clock::shared().step(secondsAway);
    endTrouble();
    game.applicationWillEnterForeground();
    // Only an empty stage with 5 s away gets 31 s, as the old attempt may still go on. After 60 s,
    // or at a later stage, he has to be in within 15.
    bool outlivesPause = stage.empty() && secondsAway < 30;  // a line that is being made may just be slow
    EXPECT_TRUE(
        PlayedGame::passUntil([] { return isAskedToTryAgain() || isInScene(SceneController::City); }, outlivesPause ? 31 : 15));
    EXPECT_FALSE(isAskedToTryAgain());
}

INSTANTIATE_TEST_SUITE_P(Each, LineBrokenMeanwhile,
                         testing::Combine(testing::Values("", "login", "login.init"), testing::Bool(), testing::Values(5, 60)));

}  // namespace
