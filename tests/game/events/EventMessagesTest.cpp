/*
 * Checks how the game takes the answers and pushes of the server about events. A test sets a
 * canned answer under a command's name, asks the command, and then looks at what was sent, which
 * news was posted and how the shared state changed. Refusals, incomplete answers and good ones are
 * covered. The last part goes through a full log-in, since it reads the notices from the running
 * scene.
 */
#include "engine/scene/Director.h"
#include "game/events/ActivityCommands.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/events/commands/MineCommands.h"
#include "game/events/News.h"
#include "game/events/SocialController.h"
#include "game/login/ServerAccount.h"
#include "game/quests/News.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/world/WorldController.h"
#include "tests/game/events/EventGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;

namespace {

using EventMessages = EventGame;

// The refusal also carries a gold value of 1. Since the player's gold must stay what it was, these
// commands may not read balances out of a refused answer.
TEST_F(EventMessages, ARefusalIsAFailureAndChangesNothing) {
    // A case without news checks only the failure and the request. The news, where given, must
    // have been posted exactly once.
    const struct {
        CommandBase* command;
        const char* request;
        const char* news = nullptr;
    } cases[] = {
        {new CrossServiceActivityCommand("pass"), R"({"itemUUid": "pass"})"},
        {new FBMineHelpCommand(2, "7", "Ada"), R"({"server": 2, "gUid": "7", "fbName": "Ada"})"},
        {new FBMineDigCommand, "{}"},
        {new SweepStartCommand, "{}"},
        {new SweepDetailCommand, "{}"},
        {new GetAct6ExcDataCommand("5"), R"({"ids": "5"})", "msg.get.act6.data.fail"},
        {new Act6RefreshCommand("5"), R"({"actId": "5"})", "msg.act6.refresh.fail"},
        {new Act6ExcCommand("5", 2), R"({"id": "5", "type": 2})", "msg.act6.exc.fail"},
    };
    auto gold = player().gold;
    for (auto [command, request, news] : cases) {
        auto name = command->getCommand();
        // The answer has to be in place under the command's own name before the command is asked.
        answerWith(name, R"({"errorCode": "refusal_not_yet", "gold": 1})");
        EXPECT_FALSE(ask(command)->isSuccess()) << name;
        EXPECT_TRUE(sent.has(name, request));
        EXPECT_TRUE(!news || posted.count(news) == 1) << name;
    }
    EXPECT_EQ(player().gold, gold);
}

// The request is for the wheel while a game of cards is open. Setting the type before the answer
// is known would lose those cards.
TEST_F(EventMessages, ARefusedTurnLeavesTheCardsThatAnEarlierOneHasWon) {
    lottery().lotteryInfo.type = LotteryActInfo::Cards;
    answerWith("lottery.start", R"({"errorCode": "refusal_not_yet"})");
    EXPECT_FALSE(ask(new LotteryActCommand(LotteryActInfo::Wheel, 0, true))->isSuccess());
    EXPECT_EQ(lottery().lotteryInfo.type, LotteryActInfo::Cards);
}

// Unlike the refusals above, these answers bring balances that have to be taken over, although the
// draw itself fails. The game then shows what the server counts and not what it had expected to
// have.
TEST_F(EventMessages, ARefusedDrawTellsWhatThePlayerReallyHas) {
    answerWith("lottery.start", R"({"errorCode": "refusal_not_yet", "times2": 9, "resource": {"gold": 7, "diamond": 8}})");
    answerWith("lottery.buy", R"({"errorCode": "refusal_not_yet", "gold": 5, "chip": 6})");
    EXPECT_FALSE(ask(new LotteryActCommand(LotteryActInfo::Cards, 4, true))->isSuccess());
    EXPECT_TRUE(sent.has("lottery.start", R"({"type": "2", "super": "0", "position": "4", "times": "0", "useGold": "1"})"));
    EXPECT_EQ(posted.count(News::cardTurned), 1);
    // The sending flag must be down after a refusal as well, and the news of the turned card still
    // goes out.
    EXPECT_FALSE(lottery().getSendCMD());
    EXPECT_EQ(lottery().lotteryInfo.times2, 9);
    EXPECT_EQ(player().gold, 7);
    EXPECT_EQ(state().resourceInfo.diamond, 8);

    // The gold of 5 replaces the 7 of the refused draw, but no news of bought chips may follow.
    EXPECT_FALSE(ask(new LotteryBuyCmd)->isSuccess());
    EXPECT_EQ(player().gold, 5);
    EXPECT_EQ(state().resourceInfo.chip, 6);
    EXPECT_EQ(posted.count(News::chipsBought), 0);
}

// This answer has no error code. It fails because it lacks the offers, and it is reported like a
// refused renewal.
TEST_F(EventMessages, AReplyWithoutOffersEndsAsAFailure) {
    answerWith("act.ex.flush", R"({"flush": {}})");
    EXPECT_FALSE(ask(new Act6RefreshCommand("unlisted"))->isSuccess());
    EXPECT_EQ(posted.count(News::renewalRefused), 1);
}

// A way to another kingdom needs a uid, an address, a zone and a usable port. The four samples are
// empty, have port -1, lack the zone and lack the uid. Each is tried on entering, on leaving and
// on the direct call, and none may touch the connection or the stored account.
TEST_F(EventMessages, ThePlayerStaysWhenTheWayIsNotWhole) {
    auto home = ServerAccount::stored().zone;
    for (auto* way :
         {"{}", R"({"uid": "1", "serverInfo": {"ip": "a", "zone": "Z", "port": -1}})",
          R"({"uid": "1", "serverInfo": {"ip": "a", "port": 9}})", R"({"serverInfo": {"ip": "a", "zone": "Z", "port": 9}})"}) {
        for (auto* name : {"ckf.access", "ckf.leave"}) answerWith(name, way);
        EXPECT_FALSE(ask(new CrossServiceActivityCommand(""))->isSuccess());
        EXPECT_FALSE(ask(new CSALeaveCommand)->isSuccess());
        events().leaveCKFServer(json(way));
        // A disconnection might come a little later than the call, so the game runs on before the
        // connection is looked at.
        pass(0.1f);
        EXPECT_TRUE(server.isConnected()) << way;
        EXPECT_EQ(ServerAccount::stored().zone, home);
    }
    EXPECT_TRUE(state().isCrossFirstEnter);
}

// Gold arrives as 12.9 and is cut to 12, not rounded to 13.
TEST_F(EventMessages, ASweepTakesGoldAndItems) {
    answerWith("sweep.start", R"({"gold": 12.9, "dec": {"itemId": 200201, "count": 1, "uuid": "u"}})");
    deliver(new SweepStartCommand);
    EXPECT_EQ(player().gold, 12);
    EXPECT_EQ(countOf(200201), 1);
    EXPECT_EQ(posted.count(News::stageChanged), 1);
}

TEST_F(EventMessages, PushesChangeTilesMineAndFriends) {
    auto& tiles = world().tiles;
    // Naming the tile creates it. Tile 6 is left out on purpose: a push about a tile the map does
    // not hold must not add one.
    tiles[5];
    deliverPush("push.win.streak", R"({"srcPoint": 5, "srcStreakNum": 3, "dstPoint": 6, "dstStreakNum": 1})");
    EXPECT_EQ(tiles[5].winNum, 3);
    EXPECT_FALSE(tiles.contains(6));

    // Two pushes come, yet one miner is counted.
    for (auto* help : {R"({"time": 0})", R"({"time": 9})"}) deliverPush("mine.help.push", help);
    EXPECT_EQ(treasureMine().miner, 1);
    // The friend must be in the list before the push, which finds him by fId and marks his entry.
    events().mineHelpList->add(json(R"({"fId": "7"})"));
    deliverPush("mine.call.push", R"({"fId": "7"})");
    EXPECT_EQ(events().mineHelpList->dictionary(0)->text("help"), "1");
    EXPECT_TRUE(posted.has(News::friendHelped, R"({"fId": "7"})"));
    deliverPush("push.maf.round", R"({"nextRound": 4})");
    EXPECT_EQ(events().monsterAreaEvent.nextRound, 4);
}

// Each case holds the name of a push, its parameters and the line expected on the screen. The base
// is RunningGame because EventGame would log in without a scene.
struct EventNotices : RunningGame, testing::WithParamInterface<std::array<const char*, 3>> {};

TEST_P(EventNotices, RollAcrossTheScreen) {
    auto [push, params, line] = GetParam();
    logIn();
    deliverPush(push, params);
    // The notice needs a moment to appear, so the texts of the scene are searched again and again
    // for up to two seconds.
    EXPECT_TRUE(passUntil([&] { return std::ranges::count(textsOn(Director::shared().getRunningScene()), line) > 0; }, 2));
}

// Point 1 is written as X:0 Y:0. Ada has no alliance abbreviation in her case, so no brackets
// stand before her name. The common notice picks its text by msgId and fills it with the three
// parameters in order.
INSTANTIATE_TEST_SUITE_P(
    , EventNotices,
    testing::ValuesIn(std::vector<std::array<const char*, 3>>{
        {"push.streak.all", R"({"name": "Kay", "serverId": 12, "pointId": 1, "streakNum": 5})",
         "Kay#12 has won 5 battles in a row at (X:0 Y:0)!"},
        {"shut.down.streak",
         R"({"srcName": "Kay", "srcAbbr": "ABC", "srcServerId": 1, "dstName": "Ada", "dstServerId": 2, "streakId": 57201})",
         "(ABC)Kay#1 has stopped Ada#2."},
        {"push.common.notice", R"({"msgId": "S000193", "para": ["A", "B", "C"]})", "A has taken B from C."},
    }));

}  // namespace
