/*
 * Sends alliance and kingdom commands to the test server, delivers pushes from it, and checks what
 * becomes of them in the client's models. Two tables carry much of the work: one pairs each
 * command with its request and the news it posts, the other pairs each push with a value read
 * afterwards. The fixture's send returns the key of a refusal, or an empty text for success.
 * Made-up answers must be set before the command that they are for is sent.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/EconomyCommands.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/commands/WarCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/events/ActivityCommands.h"
#include "game/items/ToolController.h"
#include "game/kingdom/ThroneCommands.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"
#include "tests/game/alliance/AllianceGame.h"
#include "tests/game/app/Buildings.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using AllianceCommandsTest = AllianceGame;

// Each row is sent against its own made-up reply; then the request, the news and the object posted
// with it are compared. A row without news or object leaves that check out. Some values are worked
// out by the command: a bulletin from 40 asks up to 60, and when the lead passes to "7", the news
// speaks of the former leader "8" and his new rank 4.
TEST_F(AllianceCommandsTest, SendWhatTheServerReadsAndPostWhatScreensAwait) {
    // The command is kept as a function that makes it, so that it is created only after the login
    // and just before it is sent.
    struct Case {
        CommandBase* (*make)();
        const char *name, *request, *reply = "{}", *news = nullptr, *object = nullptr;
    };
// Takes any number of arguments because the preprocessor splits them at commas, also at those
// within braces, as in the list of rank names. The lambda captures nothing, so it converts to the
// plain function pointer of the table.
#define NEW(...) []() -> CommandBase* { return new __VA_ARGS__; }
    const Case cases[] = {
        {NEW(GetAllianceListCommand("", 2, GetAllianceListCommand::InOwnLanguage)), "al.search",
         R"({"key": "", "page": 2, "type": 0, "language": "115601"})"},
        {NEW(AcceptAllianceApplyCommand("7", "m1")), "al.acceptapply", R"({"playerId": "7", "mailId": "m1"})"},
        {NEW(RefuseAllianceApplyCommand("7")), "al.refuseapply", R"({"playerId": "7"})", "{}", "msg_invites_data"},
        {NEW(CancelInviteAllianceCommand("7")), "al.cancelinvite", R"({"playerId": "7"})", "{}", "msg_alliance_invites_data"},
        {NEW(SetAllianceRankCommand("7", 3)), "al.setrank", R"({"playerId": "7", "rank": 3})", "{}", "msg_alliance_data_change",
         R"({"rank": "3", "playerId": "7"})"},
        {NEW(AllianceLeaderTransCommand("7")), "al.leader.trans", R"({"playerId": "7"})",
         R"({"oldLeaderRank": 4, "oldLeaderId": "8"})", "msg_alliance_Leader_change", R"({"rank": "4", "playerId": "8"})"},
        {NEW(AllianceSetRankNameCommand({"a", "", "", "", "e"})), "al.rankname.set",
         R"({"rankOne": "a", "rankTwo": "", "rankFive": "e"})"},
        {NEW(AllianceEventCommand), "al.event", R"({"lastEventTime": "0"})"},
        {NEW(GetAllianceUrlCommand("al")), "al.get.url", R"({"uuid": "al"})", R"({"pic": "g015"})", "msg.alliance.head.update",
         R"("g015")"},
        {NEW(AllianceFightBulletinCommand(40)), "al.fight.bulletin", R"({"start": 40, "end": 60})"},
        {NEW(YuanYunReturnCommand("m", "t")), "al.ref.return", R"({"uuid": "m", "teamId": "t"})"},
        {NEW(AllianceItemDonateCommand(2)), "al.item.donate", R"({"donateLev": 2})", R"({"honor": "5"})", "al.donate",
         R"({"honor": "5"})"},
        {NEW(AllianceTerritoryShowCommand), "territory.check", "{}", R"({"flagnum": "2"})", "al.territory.data.back",
         R"({"flagnum": "2"})"},
        {NEW(AllianceTerritoryShowCommand), "territory.check", "{}", R"({"errorCode": "E100001"})", "al.territory.data.backfail"},
        {NEW(CrossWorldActivityGetCommand(9)), "kingdom.throne.info", R"({"serverId": 1, "pointId": 9})", R"({"a": "1"})",
         "getzodiacAllDataBack", R"({"a": "1"})"},
        {NEW(GetFightOfZodiacRecord(1, 2, 3)), "zodiac.protecter.history", R"({"page": 1, "serverId": 2, "pointId": 3})"},
        {NEW(ActivityEventCommand), "score.login", "{}", "{}", "msg_init_activity_event"},
        {NEW(LeaveAllianceCommand), "al.leave.v2", R"({"post": 2, "dialog": "115186", "sendLocalTime": ""})", "{}",
         "msg_mark_line_al"},
    };
#undef NEW
    logInWithoutScene();
    // What send returns is left unread on purpose: one row of "territory.check" is answered with
    // an error and must post its own news of failure.
    for (auto& row : cases) {
        SCOPED_TRACE(row.name);
        answerWith(row.name, row.reply);
        send(row.make());
        EXPECT_TRUE(sent.has(row.name, row.request));
        // Exactly one: screens that listen would otherwise refresh twice or not at all.
        if (row.news) EXPECT_EQ(posted.count(row.news), 1);
        if (row.object) EXPECT_TRUE(posted.has(row.news, row.object));
    }
}

// Fortresses are filed under their "count", not in the order of the reply. One without a name gets
// one made of its number, "Fortress 4", while a given name is kept. Type 14 is taken in, type 20
// is not.
TEST_F(AllianceCommandsTest, FortressesAreKnownByNameOnceTheGroundIsShown) {
    logInWithoutScene();
    answerWith("territory.check", R"({"territory": [{"uid": "f4", "type": 14, "count": 4}, {"uid": "t5", "type": 20, "count": 5},
        {"uid": "f1", "type": 14, "count": 1, "name": "Crow's Rest"}]})");
    send(new AllianceTerritoryShowCommand);
    auto& fortresses = ownAlliance().territory;
    EXPECT_EQ(fortresses[4].uid, "f4");
    EXPECT_EQ(fortresses[4].name, "Fortress 4");
    EXPECT_EQ(fortresses[1].name, "Crow's Rest");
    EXPECT_FALSE(fortresses.contains(5)) << "that is a tower";
}

TEST_F(AllianceCommandsTest, AnAllysHelpShortensWorkAsTheRoomCountsIt) {
    logInWithoutScene();
    ASSERT_TRUE(city().startUpFunBuild(BuildingKey::allianceHall, 0, false, 0));
    // Gives the answer time to arrive, since the queue is looked up right after.
    pass(0.2f);
    auto* queue = queues().findWorkOn(BuildingKey::allianceHall);
    ASSERT_TRUE(queue);
    double before = queue->updateTime;
    // Thirty seconds from now in milliseconds, cut to whole seconds: at 12,345 it is (12 + 30) *
    // 1000 = 42,000.
    int64_t sooner = (ServerTime::now() / 1000 + 30) * 1000;
    deliverPush("push.al.help.update",
                fmt::format(R"({{"senderId": "{}", "queueId": "{}", "updateTime": "{}"}})", rowena, queue->uuid, sooner));
    // The end of the work is kept twice, in the queue and in the building's own record. Both must
    // move together, or the room and the queue would show different times.
    EXPECT_LT(queue->updateTime, before);
    EXPECT_EQ(state().imperialInfo.at(BuildingKey::allianceHall).workEndTime, queue->updateTime);
}

// The list of applicants is filed by player: two entries for "7" leave one, and the later name
// wins. The third entry has no playerId but carries the player's own uid, and through it his
// office and an end time for key 2 are brought up to date.
TEST_F(AllianceCommandsTest, RefillTheManagersLists) {
    logInWithoutScene();
    answerWith("al.applylist", R"({"list": [{"playerId": "7", "playerName": "Old"}, {"playerId": "7", "playerName": "New"},
        {"uid": "100000417", "officer": "216003", "appointGuardianArr": [{"l": 2, "appointEndTime": 5000}]}]})");
    send(new AllianceApplylistCommand(1));
    EXPECT_EQ(alliances().applyPlayerList.size(), 2u);
    EXPECT_EQ(alliances().applyPlayerList.at("7")->name, "New");
    EXPECT_EQ(player().officer, "216003");
    EXPECT_EQ(player().palaceTimes.at(2), 5000);

    // Ten alliances make a page and a begun page counts: 25 and 30 both give 3, and 0 gives 0. The
    // uid differs in each round, yet the list holds one entry, so it is emptied before it is
    // filled.
    for (auto [total, pages] : {std::pair(25, 3), {30, 3}, {0, 0}}) {
        answerWith("al.userapplylist", fmt::format(R"({{"total": {}, "list": [{{"uid": "a{}"}}]}})", total, total));
        send(new UserApplyListCommand(1));
        EXPECT_EQ(alliances().listPageCount, pages);
        EXPECT_EQ(alliances().applyAllianceList.size(), 1u);
    }
}

// The server finds a place both times; the client alone decides whether to go there. Without the
// teleport the jump stays at Nothing, and the order matters, as the second part leaves a jump
// behind.
TEST_F(AllianceCommandsTest, AFreePlaceLeadsToTheMapOnlyWithTheItem) {
    logIn();
    auto& teleport = toolOf(200008);
    answerWith("al.point.find", R"({"targetPoint": 5000})");
    teleport.setCNT(0);
    send(new AlPointFindCommand(AlPointFindCommand::OnTerritory));
    EXPECT_EQ(alliances().worldJumpType, WorldJump::Nothing);

    teleport.setCNT(1);
    send(new AlPointFindCommand(AlPointFindCommand::OnTerritory));
    EXPECT_EQ(alliances().worldJumpType, WorldJump::ToTerritory);
    EXPECT_EQ(world().openTileIndex, 5000);
}

// The same call, markFor(70, 71), is made before and after the mark is set. The first time its
// result sets the rally point to 71; the second time it gives 0, since that tile is marked
// already. With -1 it returns its first argument.
TEST_F(AllianceCommandsTest, TheMarkedTileLosesItsMark) {
    logInWithoutScene();
    takeRank(server, AllianceRank::Officer);
    EXPECT_EQ(AllianceMarkLineCommand::markFor(70, -1), 70);
    EXPECT_EQ(send(new AllianceMarkLineCommand(AllianceMarkLineCommand::markFor(70, 71))), "");
    EXPECT_EQ(ownAlliance().rallyPoint, 71);
    EXPECT_EQ(AllianceMarkLineCommand::markFor(70, 71), 0);
}

// The rows form one story and cannot be reordered, as each starts from what the former ones left.
// The rank 4 survives a push without a rank and one about another leader, and becomes 5 when the
// leader is the player himself. Help counts go 2, 2, 1, 2. Two events with the same time share the
// key "5000", so the second replaces the first. After the dismissal a rally point of 9 still reads
// as 0.
TEST_F(AllianceCommandsTest, PushesKeepTheRecordUpToDate) {
    struct Case {
        const char *name, *params;
        int64_t (*read)();
        int64_t expected;
        const char* news = nullptr;
    };
// Wraps the expression in a function, so that it is read after the push and not when the table is
// built. All values become int64_t: truths turn into 0 or 1, and 5,000,000,000 points would not
// fit into 32 bits.
#define READ(value) [] { return int64_t(value); }
    const Case cases[] = {
        {"player.rank", R"({"rank": 4})", READ(ownAlliance().rank), 4},
        {"player.rank", "{}", READ(ownAlliance().rank), 4},
        {"push.al.leader.trans", R"({"alliance": {"learderUid": "7"}})", READ(ownAlliance().rank), 4},
        {"push.al.leader.trans", R"({"alliance": {"learderUid": "100000417"}})", READ(ownAlliance().rank), 5},
        {"push.alliance.num", R"({"t": 0, "n": 3})", READ(ownAlliance().militaryNum), 3, "msg_change_alliance_military_num"},
        {"push.alliance.num", R"({"t": 1, "n": 9})", READ(ownAlliance().militaryNum), 3},
        {"push.alliance.apply.handle", R"({"num": 2})", READ(ownAlliance().applyCount), 2, "msg_change_alliance_apply_num"},
        {"push.al.help.new", R"({"senderId": "100000417"})", READ(ownAlliance().helpcount), 2, "msg_alliance_new_help"},
        {"push.al.help.update", R"({"senderId": "7", "nowCount": 2, "maxCount": 3})", READ(ownAlliance().helpcount), 2},
        {"push.al.help.update", R"({"senderId": "7", "nowCount": 3, "maxCount": 3})", READ(ownAlliance().helpcount), 1},
        {"push.al.help.new", R"({"senderId": "7"})", READ(ownAlliance().helpcount), 2, "msg_alliance_help_num_change"},
        {"push.al.event", R"({"ct": 5000, "t": 3})", READ(alliances().events.size()), 2, "msg_add_alliance_event"},
        {"push.al.event", R"({"ct": 5000, "t": 4})", READ(alliances().events.at("5000")->type), 4},
        {"al.shop.update", R"({"allianceId": "other", "alliancePoint": 1})", READ(ownAlliance().alliancepoint), 42300},
        {"al.shop.update", R"({"allianceId": "al_ravens", "goodsId": 200202, "num": 6})", READ(toolOf(200202).allianceShopValue),
         6},
        {"al.point.push", R"({"alliancePoint": 5000000000})", READ(ownAlliance().alliancepoint), 5'000'000'000},
        {"push.al.dismiss", "{}", READ(alliances().events.size()), 0, "msg_alliance_help_num_change"},
        {"push.rally.point", R"({"rallyPoint": 9})", READ(ownAlliance().rallyPoint), 0, "msg_mark_line_al"},
        {"push.al.join", R"({"alliance": {"uid": "new", "alliancename": "New"}})", READ(player().allianceId == "new"), 1,
         "msg_mark_line_al"},
        {"push.al.leave", "{}", READ(player().isInAlliance()), 0, "msg_alliance_help_num_change"},
    };
#undef READ
    logIn();
    // Puts one event into the list beforehand, so that the pushed one makes two.
    alliances().addAnnounceEvent();
    for (auto& row : cases) {
        SCOPED_TRACE(std::string(row.name) + row.params);
        deliverPush(row.name, row.params);
        EXPECT_EQ(row.read(), row.expected);
        if (row.news) EXPECT_EQ(posted.count(row.news), 1);
    }
}

// Covers three things for a player without an alliance: the order of the recommended ones, the
// pause between two recommendations, and that no greeting is sent.
TEST_F(AllianceCommandsTest, RecommendsOpenAlliancesFirstAndNotTooOften) {
    logIn(newcomer);
    alliances().starGetRecAlliance();
    pass(0.2f);
    std::vector<std::string> tags;
    for (auto& recommended : alliances().recAllianceList) tags.push_back(recommended->abbr);
    EXPECT_THAT(tags, ElementsAre("RVN", "GRV", "TID", "SUN", "WLF", "LNC"));

    // A reference, so that it shows what showRecAlliance does to the countdown: at 0 it starts
    // anew with 600, and at 5 it is left alone.
    int& countdown = alliances().allianceTipCountdown;
    countdown = 0;
    alliances().showRecAlliance();
    EXPECT_EQ(countdown, 600);
    countdown = 5;
    alliances().showRecAlliance();
    EXPECT_EQ(countdown, 5);

    // Forgets the requests sent so far, so that the count below speaks only of what
    // joinAllianceSuccess sends.
    sent.clear();
    alliances().joinAllianceSuccess();
    pass(0.2f);
    EXPECT_EQ(sent.count("al.msg"), 0) << "who has not joined greets nobody";
}

}  // namespace
