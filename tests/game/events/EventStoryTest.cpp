/*
 * Plays whole courses of events against the server in the same process, with the clock moved by
 * hours and days. A test acts through the game's commands or tells the server a deed, then
 * compares both sides: the controllers, the posted news and the server's own records. EventRuns
 * holds the helpers for letters, logging in again and changing kingdoms, and EventStory builds on
 * it. Time runs in one direction, so the steps within a test depend on their order.
 */
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/events/ActivityCommands.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/events/commands/MineCommands.h"
#include "game/events/LotteryController.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/SocialController.h"
#include "game/items/ToolController.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerAccount.h"
#include "game/models/quests/QuestInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/events/Events.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "host/answers/events/Calendar.h"
#include "host/server/player/Deeds.h"
#include "host/server/world/Moves.h"
#include "tests/game/events/EventGame.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;

namespace {

// Reads letters from the server's records, so they count even if the game has not fetched them.
struct EventRuns : EventGame {
    size_t mails() { return server.player()->array("mails")->size(); }
    /// What the letters say that bring one, the newest first.
    std::vector<std::string> prizes() {
        std::vector<std::string> texts;
        // The title's text is filled with an empty name, which leaves the fixed ending that prize
        // letters share, whatever the event is called.
        for (auto& mail : recordsIn(*server.player()->array("mails")))
            if (mail->text("title").ends_with(textFor("event_prize", ""))) texts.push_back(mail->text("contents"));
        return texts;
    }
    /// After a log-out.
    void comeBack(std::string_view player) {
        // The log-out gets time to finish, and its flag is taken back before the next log-in.
        pass(0.2f);
        transport().setIsLogout(false);
        logInWithoutScene(player);
    }
    /// After a change of kingdom the game logs in by itself.
    void arriveIn(int scene) {
        // Waiting for the loading scene comes first. In a change from city to city the second wait
        // would otherwise be met at once by the old scene. A failed assertion here ends this
        // helper, not the test that calls it.
        ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::Loading; }));
        ASSERT_TRUE(passUntil([=] { return scenes().currentSceneId == scene; }));
        EXPECT_FALSE(scenes().screenCapture);
    }
};

using EventStory = Agreeing<EventRuns>;

// Moves the clock through 336 single hours and asks the server's calendar after each. An event
// shorter than an hour could fall between two steps and be missed.
TEST_F(EventRuns, EveryEventComesUpWithinTwoWeeks) {
    std::set<std::string> waiting;
    for (auto& id : groupFor("activity")->keys()) waiting.insert(id);
    for (int hours = 0; hours < 14 * 24; ++hours) {
        std::erase_if(waiting, [&](auto& id) { return runOf(server, intOf(id)).isOn(); });
        Clock::shared().step(hour);
    }
    EXPECT_THAT(waiting, testing::IsEmpty());
}

TEST_F(EventRuns, ARoadWaitsForThePlayerAndIsGoneOnceHeHasWalkedIt) {
    constexpr auto lordsRoad = "57008", kingsRoad = "57009";
    // Asks the server for new log-in data at each call, so it sees changes made in between.
    auto listed = [this](const char* id) { return findRecord(*server.logInData()->array("activity"), "id", id); };
    skip(3 * day);
    server.changePlayer(newcomer);
    ASSERT_TRUE(listed(lordsRoad));
    // Without an end the road waits for the player, however long he takes.
    EXPECT_FALSE(listed(lordsRoad)->has("endTime"));

    // Marks the quests of the first road as claimed directly in the server's records, which spares
    // the test from playing them.
    auto& claimed = recordAt(server.kept("quests"), "claimed");
    for (auto& quest : recordsIn(*groupFor("quest")))
        if (quest->integer("type") == QuestType::FirstRoad) claimed.set(quest->text("id"), 1);
    EXPECT_FALSE(listed(lordsRoad));
    EXPECT_TRUE(listed(kingsRoad));
    skip(8 * day);
    EXPECT_FALSE(listed(lordsRoad));
    EXPECT_TRUE(listed(kingsRoad)) << "it has tasks left";
}

TEST_F(EventRuns, AnotherOfficerCallsTheMonstersForAPlainMember) {
    // A reference into the live record: setting the rank takes effect at once, without a message.
    auto& rank = recordAt(*server.player(), "alliance");
    rank.set("rank", 1);
    // The call comes due between the ninth and the eleventh hour. With the rank of a leader
    // nothing happens in that time, and a minute after she is a plain member again the siege is
    // set.
    skip(9 * hour);
    EXPECT_FALSE(server.kept("siege").has("siegeST"));
    rank.set("rank", 5);
    skip(2 * hour);
    EXPECT_FALSE(server.kept("siege").has("siegeST")) << "a leader calls them herself";
    rank.set("rank", 1);
    skip(60);
    EXPECT_TRUE(server.kept("siege").has("siegeST"));
}

TEST_F(EventStory, WhoHuntsTheHordeWinsAPrize) {
    tellDeed(server, {Deed::MonsterBeaten, 30});
    EXPECT_FALSE(server.kept("horde").has("score")) << "it has not come yet";
    // The server counts in milliseconds and skip in seconds. A start 7,200,000 ms away gives
    // 7,200, and 60 more make sure the event is running.
    skip(double(runOf(server, EventId::Horde).start - ServerTime::now()) / 1000 + 60);
    // A hundred kills are enough for rank 1, and the twelve hours after them carry the event past
    // its end, when the prizes are sent.
    for (int kills = 0; kills < 100; ++kills) tellDeed(server, {Deed::MonsterBeaten, 30});
    skip(12 * hour);
    EXPECT_THAT(prizes(),
                Contains("You have finished the event at rank 1.\nThis is your prize from the event \"Horde at the Gates\"."));
}

TEST_F(EventStory, DeedsScoreAndWinPrizesPhaseByPhase) {
    auto before = mails();
    // Together the two deeds make exactly 5,000 points, which is the first target, so one letter
    // is expected and no more.
    tellDeed(server, {Deed::SoldiersTrained, 0, 100});
    tellDeed(server, {Deed::MonsterBeaten, 1, 10});
    auto standing = ask(new GetActivityDetailCommand);
    EXPECT_EQ(standing->getParams()->integer("score"), 5000);
    EXPECT_GT(standing->getParams()->integer("rank"), 0);
    EXPECT_EQ(mails(), before + 1) << "the first target";
    EXPECT_THAT(prizes(), Contains(HasSubstr("You have reached this target: 5,000 points.")));

    // The day's skip ends the phase. The score starts afresh, and rank prizes are sent for the
    // phase that is over.
    EXPECT_EQ(events().currentEvent.curPhase, 2);
    skip(day);
    EXPECT_EQ(events().currentEvent.curPhase, 3);
    EXPECT_LT(ask(new GetActivityDetailCommand)->getParams()->integer("score"), 5000)
        << "only what her gatherers have brought since";
    EXPECT_EQ(ask(new ActivityScoreHistoryCommand)->getParams()->array("list")->size(), 3);
    // This day ends the whole event: the next one takes its place, and the history of past events
    // gets its first entry.
    skip(day);
    EXPECT_EQ(events().currentEvent.id, "57002");
    EXPECT_EQ(ask(new ActivityLastHistoryCommand)->getParams()->array("list")->size(), 1);
    EXPECT_THAT(prizes(), Contains(HasSubstr("You have finished stage 2 at rank ")));
}

TEST_F(EventStory, TokensAreExchangedAndOffersReplaced) {
    events().startGetAct6Data();
    pass(0.1f);
    EXPECT_FALSE(events().checkCanExchange2(exchangeId, 3));
    auto offer = *events().findOffer(exchangeId, 3);
    // An item that the offer needs twice is listed twice. The check before each gift shows that
    // holding one of each kind is not enough; the exchange opens after the sixth.
    for (auto& id : offer.costIds) {
        EXPECT_FALSE(events().checkCanExchange2(exchangeId, 3)) << "six of three kinds: some count twice";
        giveItems(intOf(id), 1);
    }
    ASSERT_TRUE(events().checkCanExchange2(exchangeId, 3));
    events().startAct6Exchange(exchangeId, 3);
    pass(0.1f);
    EXPECT_EQ(posted.count(News::exchanged), 1);
    EXPECT_EQ(countOf(209301) + countOf(209302) + countOf(209303), 0) << "no token is left";

    // Three renewals in a row lower the gold by one price, not by three.
    auto gold = player().gold;
    for (int times = 0; times < 3; ++times) deliver(new Act6RefreshCommand(exchangeId));
    EXPECT_EQ(player().gold, gold - events().exchangeRefresh[exchangeId].refreshCost);
}

TEST_F(EventStory, TheWheelLeadsToTheCardsAndBack) {
    EXPECT_EQ(lottery().getLotteryCost1(), 0);
    // Paid turns follow, and their number on the wheel is open, so she gets plenty of gold.
    ServerCity(server).giveGold(5000);
    auto& info = lottery().lotteryInfo;
    for (int game = 0; game < 2; ++game) {
        // The number of turns until the wheel gives way to the cards is not fixed. A refused turn
        // ends the test, so this cannot loop forever. The second game shows that the cards lead
        // back to the wheel.
        while (info.type == LotteryActInfo::Wheel)
            ASSERT_TRUE(ask(new LotteryActCommand(LotteryActInfo::Wheel, 0, true))->isSuccess());
        EXPECT_EQ(lottery().getLotteryCost1(), 50);
        EXPECT_EQ(lottery().getLotteryCost2(), 0);
        for (int position = 1; position <= 9; ++position) {
            ASSERT_EQ(info.type, LotteryActInfo::Cards);
            ASSERT_TRUE(ask(new LotteryActCommand(LotteryActInfo::Cards, position, true))->isSuccess());
            // The cards are turned from position 1 upwards, so step and position are the same
            // number.
            EXPECT_EQ(lottery().getStepByPos(position), position);
            // Fetching the state in the middle of the game must not lose the cards already turned.
            if (position == 4) fetchState();
        }
        // Asking for a card's step uses up one draw, so two equal cards find one each, and after
        // the whole deck no draw is left over.
        for (auto& card : info.deck) EXPECT_TRUE(lottery().getStep(card)) << "each once, as it is in the deck: " << card.id;
        EXPECT_TRUE(info.drawnIds.empty());
    }
}

TEST_F(EventStory, TheCalendarIsSignedOnceADay) {
    // Asks for the calendar, signs and returns the day, so each call is one visit.
    auto signIn = [&] {
        port().startGetDailyRwdData();
        port().startGetCheckInRwd(false);
        pass(0.1f);
        return port().signInDay;
    };
    EXPECT_EQ(signIn(), 3) << "she has signed today";
    // The calendar has seven days and then begins again at 1. The last-day mark may be set on the
    // seventh alone.
    for (int expected : {4, 5, 6, 7, 1}) {
        skip(day);
        EXPECT_EQ(signIn(), expected);
        EXPECT_EQ(port().isLastDayFirstIn(), expected == 7);
    }
    // The first visit and the five in the loop each claimed once.
    EXPECT_EQ(posted.count(News::signInClaimed), 6);
}

TEST_F(EventStory, TimeInTheGameAndCargoBringRewards) {
    port().startGetExchangeData(PortActController::ExchangeList);
    pass(0.1f);
    EXPECT_EQ(port().levelRewards.size(), 5);
    int before = countOf(200201);
    // Tries both rewards each time and returns what has come in since the start, not since the
    // last call. That is why the third and the fourth result can both be 2: nothing was added.
    auto collect = [&] {
        port().startExchange(1);
        port().startTimeRwd();
        pass(0.1f);
        return countOf(200201) - before;
    };
    EXPECT_TRUE(port().isCanRwd());
    EXPECT_EQ(collect(), 1) << "the cargo alone";
    EXPECT_FALSE(port().isCanRwd());
    while (port().getMaxRwdLv() < 1) skip(50);
    // Enough time in the game has now passed for the first level. It adds one item, while the
    // cargo, already taken, adds none.
    EXPECT_EQ(collect(), 2);
    EXPECT_EQ(collect(), 2);
    EXPECT_EQ(port().getLvByTime(port().usedOnlineSeconds), 1);
}

TEST_F(EventStory, TheNextPlayerHasHisOwnEvents) {
    // This event has ten minutes to run and would still be there after the log-in, unless the
    // log-out clears it. The same goes for the trial's monster.
    events().addActivity(recordOf({{"id", 1}, {"et", in(600)}}));
    events().trialMonster = "1";
    LogoutCommand::logOutHere();
    comeBack(newcomer);
    EXPECT_FALSE(events().hasActivity(1));
    EXPECT_EQ(events().getMyTrialState(), TrialState::NoTrial);

    // The gift is asked for twice, but the ten items must come once.
    for (int times = 0; times < 2; ++times) port().startGetNewPlayerRD();
    pass(0.1f);
    EXPECT_EQ(port().newPlayerDay, 1);
    EXPECT_EQ(countOf(200201), 10);
}

TEST_F(EventStory, TheMineFillsUp) {
    auto gold = player().gold;
    deliver(new FBSendWorkerCommand);
    // Sending a worker only starts the work. Digging is possible after an hour, brings 30 gold and
    // leaves the mine resting.
    EXPECT_FALSE(treasureMine().canDig());
    skip(hour);
    EXPECT_TRUE(treasureMine().canDig());
    deliver(new FBMineDigCommand);
    EXPECT_EQ(player().gold, gold + 30);
    EXPECT_TRUE(treasureMine().isResting());
}

TEST_F(EventStory, TheFightsMapShowsTheOwnCity) {
    // The files must be on offer before the kingdom changes. Without them the player arrives in
    // the city, not on the fight's map.
    downloadsOf(*this).offerAll();
    skip(4 * day);
    deliver(new CrossServiceActivityCommand(""));
    ASSERT_TRUE(passUntil([] {
        // The downloads begin while the game is changing kingdoms, so they are finished anew at
        // each look instead of once beforehand.
        finishDownloads();
        return world().mapType == MapType::KingdomFight && WorldMapView::instance();
    }));
    // The map stands, but its tiles need a moment to arrive.
    pass(2);
    auto* city = world().findTile(world().getOwnCityIndex());
    ASSERT_TRUE(city);
    EXPECT_EQ(city->playerName, player().name);
}

TEST_F(EventRuns, TheFightHasFoesAndLeavesNoTroopsBehind) {
    constexpr Place camp{2, 602, 300};
    skip(4 * day);
    deliver(new CrossServiceActivityCommand(""));
    arriveIn(SceneController::City);
    // The march goes out from the fight's kingdom, so the player must have arrived there first.
    deliver(new WorldMarchCommand({.point = camp.index(), .soldiers = recordOf({{"107001", 1200}})}));
    skip(60);
    EXPECT_GT(ask(new CrossServerScoreCommand("user"))->getParams()->integer("userScore"), 100);
    ASSERT_TRUE(hasMarchesOut(server));
    auto* report = findRecord(*server.player()->array("mails"), "ckf", 1)->dictionary("detail");
    // Positions in a report only make sense on the map of the fight: the attacker's is her city
    // there, and the defender gets none.
    EXPECT_EQ(report->dictionary("atkUser")->integer("pointId"), world().getOwnCityIndex());
    EXPECT_FALSE(report->dictionary("defUser")->has("pointId")) << "his home is on another map";

    // The fight is over by now. Its marches must be gone and the soldiers no longer counted as
    // under way, or they would be missing at home.
    skip(3 * day);
    EXPECT_FALSE(hasMarchesOut(server));
    EXPECT_EQ(findRecord(*server.player()->array("army"), "id", 107001)->integer("march"), 0);
}

TEST_F(EventRuns, TheFightIsEnteredLeftAndEnds) {
    // Before the fight has opened, entering is refused even the first time.
    EXPECT_FALSE(ask(new CrossServiceActivityCommand(""))->isSuccess());
    skip(4 * day);
    deliver(new CrossServiceActivityCommand(""));
    // The account is stored for the new zone at once, before the game has loaded again. The
    // picture of the old scene covers the change until arrival.
    EXPECT_EQ(ServerAccount::stored().zone, "ZEM2");
    EXPECT_TRUE(scenes().screenCapture);
    arriveIn(SceneController::City);  // this server does not offer the fight's map
    EXPECT_TRUE(state().isCrossFight);
    tellDeed(server, {Deed::BattleWon});
    EXPECT_EQ(ask(new CrossServerScoreCommand("user"))->getParams()->integer("userScore"), 100);

    deliver(new CSALeaveCommand);
    EXPECT_EQ(ServerAccount::stored().zone, "ZEM1");
    arriveIn(SceneController::World);
    EXPECT_FALSE(state().isCrossFight);
    EXPECT_FALSE(ask(new CrossServiceActivityCommand(""))->isSuccess()) << "the second time takes a pass";
    // The needed item comes from the event's own data. Its uuid is sent along on entering, and the
    // server takes it away.
    int pass = events().kingdomFight.entryItem();
    giveItems(pass, 1);
    deliver(new CrossServiceActivityCommand(toolOf(pass).uuid));
    arriveIn(SceneController::City);
    EXPECT_EQ(countOf(pass), 0);

    skip(3 * day);
    // The news posted at the end carries the way home, and handing it to the controller stores the
    // home zone again.
    events().leaveCKFServer(dynamic_cast<Dictionary*>(posted.last(News::kingdomFightLeft)));
    EXPECT_EQ(ServerAccount::stored().zone, "ZEM1");
}

}  // namespace
