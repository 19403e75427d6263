/*
 * A player's orders and questions are sent over lines that are slow, die silently, or lose their
 * answers, and the tests measure how soon he learns the truth and how often the client logs in or
 * fetches data. LongWay replaces the server's carrier to delay its messages; LineStory adds ways
 * to lose an answer or kill a line, and counts the requests for fresh data. Time is moved on with
 * pass and hurry, so the limits are in game seconds. Most tests break the line first, then wait
 * for a text on the screen or for the transport to be at rest.
 */
#include "engine/scene/Scheduler.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/chat/rooms/ChatRoomCommands.h"
#include "game/chat/service/NewMessagesCommands.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/News.h"
#include "game/net/Waiting.h"
#include "game/research/ScienceCommands.h"
#include "game/texts/Network.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/commands/MarchCommands.h"
#include "host/server/Delivery.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Agreeing.h"

#include <deque>

using namespace engine;
using namespace BuildingKey;

namespace {

constexpr int woodItem = 200401;

/// What the server says is on its way for a while. It is lost with its line.
class LongWay : public Object {
public:
    explicit LongWay(PracticeServer& server) : m_server(server) {
        server.carrier = [this](const std::string& name, Dictionary* params, bool) {
            // The arrival is fixed here, so a later change of seconds affects only messages sent
            // after it. The params are copied, as they are delivered long after this call has
            // returned.
            m_underWay.push_back({name, static_cast<Dictionary*>(params->clone()), Scheduler::shared().now() + seconds});
        };
        Scheduler::shared().scheduleUpdate(this, 1, [this](float) { deliverDue(); });
    }
    // The carrier holds this object's address, so it must not outlive it.
    ~LongWay() override { m_server.carrier = nullptr; }

    float seconds = 0;

private:
    struct Message {
        std::string name;
        Ref<Dictionary> params;
        double arrival;
    };
    void deliverDue() {
        // What was under way is dropped at the first update that finds the line gone, and does not
        // turn up on the next line.
        if (!m_server.isConnected()) m_underWay.clear();
        // Only the front is looked at, so messages keep their order: one sent with 0 seconds still
        // waits behind an earlier one with 25.
        while (!m_underWay.empty() && m_underWay.front().arrival <= Scheduler::shared().now()) {
            // Taken off the queue before delivery, so that whatever the delivery sets off finds
            // the queue without it.
            auto message = std::move(m_underWay.front());
            m_underWay.pop_front();
            ::deliver(message.name, message.params);
        }
    }

    PracticeServer& m_server;
    std::deque<Message> m_underWay;
};

/// What a player lives through on a bad line.
struct LineStory : Story {
    LineStory() {
        // The earlier wiretap is kept and called first, so that what it notes goes on being noted.
        server.wiretap = [this, noted = server.wiretap](const std::string& command, Dictionary* request) {
            noted(command, request);
            dataRequests += command == "login.init";
        };
    }

    void buy() {
        Waiting waiting;
        tools().buyTool(woodItem, 1, {.quiet = true});
        pass(0.1f);
    }
    /// He buys something, and the answer is lost with the line. What comes over the next one is on its way for so long.
    Ref<LongWay> loseAnswer(float secondsUnderWay) {
        Ref way = make<LongWay>(server);
        // With 60 seconds to go, the answer cannot arrive in the 0.1 seconds that buy() lets pass.
        // The server has carried out the order, but its answer dies with the line. The caller has
        // to keep the returned Ref, since the delay ends with it.
        way->seconds = 60;
        buy();
        server.loseConnection();
        way->seconds = secondsUnderWay;
        return way;
    }
    /// The line dies without a word, as when a phone changes networks. The next one lives.
    void killLine() {
        // The line counts as dead until another News::connected is posted. Until then requests get
        // no reply and are not carried out.
        int lines = posted.count(News::connected);
        server.doorkeeper = [this, lines](const std::string&, Reply& reply) {
            bool isDead = posted.count(News::connected) == lines;
            if (isDead) reply.withhold();
            return !isDead;
        };
    }
    static bool isRead(std::string_view text) {
        return std::ranges::any_of(screen(), [=](auto& shown) { return shown.find(text) != shown.npos; });
    }
    /// How long it takes until something is so.
    static float secondsUntil(const std::function<bool()>& isSo, float most) {
        // If it never becomes so, the result is about as large as most, so a test's tighter limit
        // fails.
        float seconds = 0;
        for (; seconds < most && !isSo(); seconds += 0.1f) hurry(0.1f);
        return seconds;
    }
    static bool isAtRest() { return transport().isAtRest(); }

    int64_t goldBefore = player().gold;
    int64_t price = tools().getToolInfoById(woodItem).price;
    int dataRequests = 0;
};

TEST_F(LineStory, QuestionsKeepNobodyFromTheTruth) {
    auto way = loseAnswer(7);
    float waited = 0;
    // A new question each second must not put off the moment at which the client finds out about
    // the lost answer.
    for (; waited < 250 && !isRead(textFor(Text::orderNotAnswered)); waited += 1) {
        (new SearchUserAllianceCommand("Sam", "en", 1))->sendAndRelease();
        hurry(1);
    }
    EXPECT_LT(waited, 40);
    // The order was carried out before the line was lost, so the price is gone.
    EXPECT_EQ(player().gold, goldBefore - price);
    EXPECT_LE(dataRequests, 1);
}

using AgreeingLineStory = Agreeing<LineStory>;

TEST_F(AgreeingLineStory, WhatIsOrderedWhileAnotherOrderIsInDoubtWaitsForTheTruth) {
    auto way = loseAnswer(4);
    ASSERT_TRUE(passUntil([] { return transport().isOpen("login.init"); }, 20));
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    tools().useTool(woodItem);
    // The fresh data need 4 seconds to arrive, so after 2 the upgrade must still be held back.
    hurry(2);
    EXPECT_EQ(sent.count("build.upgrade"), 0);
    EXPECT_TRUE(passUntil([] { return isRead(textFor(Text::orderNotAnswered)); }, 10));
    EXPECT_EQ(dataRequests, 1);
    EXPECT_TRUE(passUntil(isAtRest, 60));
    EXPECT_EQ(city().getFunbuildById(storehouse).state, BuildingState::Upgrading);
    // Once each: held back orders are sent after the truth is known, and not repeated.
    EXPECT_EQ(sent.count("build.upgrade"), 1);
    EXPECT_EQ(sent.count("item.use"), 1);
}

/// Also when fresh data have come before it went out, which know nothing of it.
TEST_F(LineStory, WorkBeginsWithTheServersAnswer) {
    auto way = loseAnswer(3);
    ASSERT_TRUE(passUntil([] { return transport().isOpen("login.init"); }, 20));
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    ASSERT_TRUE(city().startDestroyBuild(villageBarn));
    for (auto [command, building, work] : {std::tuple("build.upgrade", storehouse, BuildingState::Upgrading),
                                           {"build.destroy", villageBarn, BuildingState::Demolishing}}) {
        ASSERT_TRUE(passUntil([&, name = command] { return transport().isOpen(name); }, 20));
        // The state is looked at as soon as the answer is in. The data that came before the order
        // went out still showed the building without this work.
        ASSERT_TRUE(passUntil([&, name = command] { return !transport().isOpen(name); }, 20));
        EXPECT_EQ(city().getFunbuildById(building).state, work) << command;
    }
}

TEST_F(LineStory, ALineThatHasDiedSilentlyIsFoundOutWhenTheWheelHasEnded) {
    killLine();
    buy();
    float waited = secondsUntil([] { return isRead(textFor(Text::orderNotAnswered)); }, 200);
    EXPECT_LT(waited, 45);
    // The dead line did not carry out the order, so the client has to show the old amount of gold
    // again.
    EXPECT_EQ(player().gold, goldBefore);
}

TEST_F(LineStory, WhoOnlyAsksFindsOutJustAsSoonThatTheLineHasDied) {
    killLine();
    sent.clear();
    (new SearchUserAllianceCommand("Sam", "en", 1))->sendAndRelease();
    // A new log-in shows that the client has given up the dead line, although no order was open.
    EXPECT_LT(secondsUntil([this] { return sent.count("login") > 0; }, 200), 45);
}

TEST_F(LineStory, WhoWaitsForTheTruthMayAskForAllElse) {
    auto way = loseAnswer(0);
    ASSERT_TRUE(passUntil([] { return transport().isConnected(); }, 10));
    // With login.init unanswered the client stays in doubt, and the questions below have to go out
    // all the same.
    auto line = PoorLine::unanswered(server, "login.init");
    hurry(5);
    CommandBase* questions[] = {new GetAllianceCommentsCommand("1", 1, "en"),
                                new GetChatRoomListCommand,
                                new GetNewMsgCommand("0|0|4"),
                                new GetUpdateMailCommand("0"),
                                new WorldGetFavoriteCommand,
                                new WorldMarchTimeUpCheckCommand,
                                new ScienceDataInitCommand};
    for (auto* question : questions) {
        // The name is read first, as the command may no longer exist after sendAndRelease().
        auto name = question->getCommand();
        sent.clear();
        question->sendAndRelease();
        hurry(1);
        EXPECT_EQ(sent.count(name), 1) << name;
    }
}

/// Of a line that could not be made the client may say nothing for long.
TEST_F(LineStory, WhoIsBackBeforeHisNetworkWaitsForNothingElse) {
    server.hasNetwork = false;
    // An attempt made now would hang for 1000 seconds. After the network is back the client must
    // connect within 2, without waiting for that attempt.
    server.delay = 1000;
    server.loseConnection();
    pass(0.1f);
    lookAway(*this, 60);
    hurry(3);
    server.hasNetwork = true;
    server.delay = 0;
    EXPECT_LT(secondsUntil([] { return transport().isConnected(); }, 60), 2);
}

/// At the log-in, or as soon as the player has his data.
TEST_F(LineStory, AServerThatDropsEachPlayerIsLeftInPeace) {
    // Dropped at "login", the player never gets in; dropped at "show.status.item", he gets further
    // each time. In 300 seconds the client may log in at most 14 or 35 times, but at least 5, so
    // it neither floods the server nor gives up.
    for (auto [last, mostLogIns] : {std::pair("login", 14), std::pair("show.status.item", 35)}) {
        sent.clear();
        server.doorkeeper = [this, last = last](const std::string& command, Reply& reply) {
            if (command != last) return true;
            reply.withhold();
            server.loseConnection();
            return false;
        };
        server.loseConnection();
        hurry(300);
        EXPECT_LE(sent.count("login"), mostLogIns) << last;
        EXPECT_GE(sent.count("login"), 5) << last;
        server.doorkeeper = nullptr;
        // Left alone, the client has to recover within 75 seconds, which also gives the next case
        // a quiet start.
        EXPECT_LE(secondsUntil(isAtRest, 100), 75) << last;
    }
}

TEST_F(LineStory, ASlowLogInIsGivenTheTimeThatItNeeds) {
    server.wiretap = [this, noted = server.wiretap](const std::string& command, Dictionary* request) {
        noted(command, request);
        // Only the log-in takes 70 seconds. A client that lost patience would send a second one
        // and start the wait again.
        server.delay = command == "login" ? 70 : 0;
    };
    sent.clear();
    server.loseConnection();
    float waited = secondsUntil([] { return transport().isConnected() && isAtRest(); }, 300);
    EXPECT_EQ(sent.count("login"), 1);
    EXPECT_LT(waited, 90);
}

TEST_F(LineStory, SlowAnswersLeaveTheClockRight) {
    Ref way = make<LongWay>(server);
    // Were the time in a message taken for the present on arrival, the clock would lag by the 8 or
    // 25 seconds of its way.
    for (float seconds : {8, 25}) {
        way->seconds = seconds;
        for (int time = 0; time < 8; ++time) {
            transport().doubtState();
            secondsUntil(isAtRest, 60);
            hurry(5);
        }
        EXPECT_LE(std::abs(unixTime() - ServerTime::now() / 1000), 1);
    }
}

TEST_F(LineStory, WhoOftenLooksAwayOnASlowLineKeepsARightClock) {
    Ref way = make<LongWay>(server);
    way->seconds = 6;
    // Each pause is shorter than the 6 seconds that a message needs, so he looks away again while
    // answers are still under way.
    for (float pause : {4, 1, 3, 5, 2, 4}) {
        lookAway(*this, 1);
        hurry(pause);
    }
    secondsUntil(isAtRest, 60);
    EXPECT_LE(std::abs(unixTime() - ServerTime::now() / 1000), 1);
}

TEST_F(LineStory, AnAnswerAfterTheTruthIsHeardToo) {
    auto line = PoorLine::unanswered(server, "item.buy");
    buy();
    line.heal();
    secondsUntil([] { return isRead(textFor(Text::orderNotAnswered)); }, 100);
    EXPECT_EQ(player().gold, goldBefore);
    // The client has already given the gold back after the truth came. The server now takes the
    // price, and the late answer has to bring the client to the same amount.
    ServerCity(server).giveGold(-price);
    server.push("item.buy", recordOf({{"itemId", woodItem}}));  // only now it is carried out
    hurry(5);
    EXPECT_EQ(player().gold, goldBefore - price);
}

}  // namespace
