/*
 * Checks the controllers behind quests, day roads, stage chests and event news against a server
 * that the test holds, mostly without opening a screen. A test tells the server of a deed or sends
 * a claim, lets a moment pass so that the answer can arrive, and then reads the state on the
 * client's side. Where the exact list matters, pushes and canned answers are delivered instead of
 * played for. Two tests walk through the tables, because the quests depend on their rewards and on
 * the order of their rows.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/PortCommands.h"
#include "game/items/rewards/Reward.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/QuestCommands.h"
#include "game/quests/QuestController.h"
#include "host/answers/quests/Quests.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr double day = 86400;

struct QuestTest : RunningGame {
    static QuestInfo& quest(const char* id) { return *quests().questTable.at(id); }
    // The deed is told on the server's side. The client learns of it only from what the server
    // sends, hence the moment that passes before the caller looks.
    void act(const Deed& deed) {
        tellDeed(server, deed);
        pass(0.1f);
    }
    // Claims without asking whether the quest is finished, so tests can also use it for claims
    // that must fail or must not pay twice.
    static void claim(const std::string& id) {
        quests().getReward(id);
        pass(0.1f);
    }
};

TEST_F(QuestTest, ANewcomerBuildsHisWallAndIsPaidOnce) {
    logIn(newcomer);
    auto* first = quests().getRecommendQuest();
    ASSERT_EQ(first->id, QuestId::First);
    claim(first->id);
    EXPECT_EQ(quests().taskCompleteNum, 0) << "not before it is done";
    EXPECT_FALSE(quests().isGettingReward);

    // Looks for the first place that is free and whose list of buildings contains the wall. The
    // limit of 20 fails the test instead of letting it search forever.
    int room = 0;
    auto wall = std::to_string(BuildingType::Wall);
    while (city().getBuildIdByPos(room) || city().getBuildByPos(room).find(wall) == std::string::npos) ASSERT_LT(++room, 20);
    ASSERT_TRUE(city().startOpenFunBuild(BuildingType::Wall, room, 0, 0, false));
    // The order to build must reach the server before the clock jumps 600 seconds ahead. The
    // finished quest is then waited for, since that news comes later still.
    pass(0.1f);
    skip(600);
    ASSERT_TRUE(passUntil([&] { return first->isFinished(); }));

    auto food = state().resourceInfo.food;
    // The second claim comes after the quest has been paid, so the food may rise by one reward and
    // the counter by one.
    for (int times = 0; times < 2; ++times) claim(first->id);
    EXPECT_EQ(state().resourceInfo.food, food + Reward::allPromised(first->rewards).at(2).amount);
    EXPECT_EQ(quests().taskCompleteNum, 1);
    EXPECT_FALSE(quests().currentQuests.contains(QuestId::First));
    EXPECT_EQ(quests().getRecommendQuest()->order, 2);
    EXPECT_TRUE(quests().currentQuests.contains("2100301")) << "the wall's next level";
}

TEST_F(QuestTest, TheServerCountsWhatThePlayerDoes) {
    logInWithoutScene();
    // The number is the quest's count after the deed, not what the deed adds: two beaten monsters
    // leave 13 here, and 5000 trained soldiers show as 1000 in a finished quest.
    const struct {
        Deed deed;
        const char* quest;
        int64_t num;
        int state;
    } cases[] = {
        {{Deed::MonsterBeaten, 3, 2}, "2102203", 13, QuestState::Open},
        {{Deed::SoldiersTrained, 107001, 5000}, "2202502", 1000, QuestState::Finished},
        {{Deed::SpedUp, 0, 125}, "2302301", 27, QuestState::Open},
        {{Deed::CampaignWon, 2601001}, "2601001", 1, QuestState::Finished},
        {{Deed::BattleWon}, "2700001", 0, QuestState::Open},
    };
    EXPECT_TRUE(isQuestOpen(server, "2601001"));
    EXPECT_FALSE(isQuestOpen(server, "2601002"));
    for (auto& [deed, id, num, state] : cases) {
        act(deed);
        EXPECT_EQ(std::pair(quest(id).num, quest(id).state), std::pair(num, state)) << id;
    }

    deliver(new FSTaskCommand(FSTaskCommand::Like));
    EXPECT_FALSE(quests().onCheckSpeTask(QuestId::Like));
    EXPECT_TRUE(quests().onCheckSpeTask(QuestId::Rating));

    // The same deed left this quest at 0 in the table above. With this field set on the server's
    // player it counts, and the claim can bring the next quest.
    server.player()->dictionary("user")->set("crossFightSrcServerId", 1);
    act({Deed::BattleWon});
    claim("2700001");
    EXPECT_THAT(quests().crossKingdomTasks, ElementsAre(testing::Key("2700002")));
    EXPECT_FALSE(quests().currentQuests.contains("2700002"));
}

TEST_F(QuestTest, ClaimsFillTheStageChest) {
    logInWithoutScene();
    // Three requests leave together: two ask for lists of rewards, which are kept side by side by
    // id, and the third tries to open the chest too early.
    quests().startGetRewardById(2850001);
    quests().startGetRewardById(2850004);
    quests().startGetStageRd();
    pass(0.1f);
    EXPECT_EQ(quests().taskCompleteId, "2800001") << "it is not full";
    // A progress of 0.6 is three claims of five, so the two claims below fill the chest.
    EXPECT_FLOAT_EQ(quests().getStageProgress(), 0.6f);
    ASSERT_EQ(quests().rewardListById.size(), 2);

    for (int times = 0; times < 2; ++times) claim(quests().getRecommendQuest()->id);
    // Read only after the claims, so that gold paid by the quests themselves is not taken for the
    // chest's.
    auto gold = player().gold;
    quests().startGetStageRd();
    pass(0.1f);
    EXPECT_EQ(player().gold, gold + Reward::allPromised(quests().rewardListById[2850001]).at(0).amount);
    EXPECT_EQ(quests().taskCompleteId, "2800002");
    EXPECT_EQ(quests().getStageProgress(), 0);
    // Nobody in this test asks for the list 2850002 by its id; it must come along when the chest
    // is opened.
    EXPECT_TRUE(quests().rewardListById.contains(2850002));
    EXPECT_EQ(posted.count(News::stageChanged), 1);
}

TEST_F(QuestTest, ARoadOpensDayByDayAndEndsWithItsChest) {
    logInWithoutScene();
    auto isRed = [] { return quests().getShowEmperorRedType(QuestType::FirstRoad); };
    EXPECT_TRUE(isRed());
    // Claims three tasks of the first day, one of the second and the chest. The last two must fail
    // without being used up, for both are claimed with success later on.
    for (auto* id : {"2500101", "2500102", "2500103", "2500201", "2500801"}) claim(id);
    EXPECT_EQ(quest("2500101").state, QuestState::Claimed);
    EXPECT_EQ(quest("2500201").state, QuestState::Finished) << "its day has not come";
    EXPECT_FALSE(isRed());
    skip(day);
    EXPECT_TRUE(isRed());

    // With the day skipped above, seven days have passed. The chest now pays 25 gold for each of
    // the three tasks claimed so far.
    skip(6 * day);
    auto gold = player().gold;
    claim("2500801");
    EXPECT_EQ(player().gold, gold + 3 * 25);
    EXPECT_TRUE(isRed()) << "other tasks can still be claimed";

    for (auto* id : {"2500201", "2500202"}) claim(id);
    // The chest promises only what has been earned since it last paid: two more tasks make 50, not
    // 125.
    EXPECT_EQ(Reward::allPromised(quest("2500801").rewards).at(0).amount, 2 * 25);
    gold = player().gold;
    for (int times = 0; times < 2; ++times) claim("2500801");
    EXPECT_EQ(player().gold, gold + 2 * 25) << "it pays for later tasks, too";
}

TEST_F(QuestTest, TheBadgeCountsTheRecommendedQuestAndAllSideQuests) {
    logInWithoutScene();
    // Clears what the log-in brought, so that the push below alone decides the count.
    quests().forgetProgress();
    deliverPush("push.task.new",
                R"({"task": [{"id": "2100101", "state": 2}, {"id": "2100102", "state": 1}, {"id": "2100103", "state": 0},
        {"id": "2202101", "state": 1}, {"id": "2202201", "state": 1}, {"id": "2202401", "state": 1}, {"id": "2202501", "state": 1},
        {"id": "unknown"}, 7]})");
    EXPECT_EQ(posted.count(News::questsChanged), 1);
    EXPECT_EQ(posted.count(News::emperorRoadChanged), 0);
    EXPECT_EQ(quests().getRecommendQuest()->id, "2100102");
    EXPECT_EQ(quests().getSideQuests().front()->id, "2202201");
    // The recommended quest 2100102 and the four side quests in state 1 make 5. States 0 and 2 do
    // not count, and neither the unknown id nor the bare number may spoil the rest of the list.
    EXPECT_EQ(quests().getCompleteQuestNum(), 5);
}

TEST_F(QuestTest, WhatCanBeClaimedStandsBeforeAllOpenSideQuests) {
    logInWithoutScene();
    quests().forgetProgress();
    deliverPush("push.task.new",
                R"({"task": [{"id": "2202201", "state": 0}, {"id": "2202401", "state": 0}, {"id": "2202501", "state": 0},
        {"id": "2202101", "state": 1}, {"id": "2202202", "state": 0}, {"id": "2202402", "state": 1}]})");
    std::vector<std::string> order;
    for (auto* quest : quests().getSideQuests()) order.push_back(quest->id);
    // The two that can be claimed come first. The open ones do not follow their ids: 2202202
    // stands behind 2202501.
    EXPECT_EQ(order, (std::vector<std::string>{"2202101", "2202402", "2202201", "2202401", "2202501", "2202202"}));
    EXPECT_EQ(quests().getCompleteQuestNum(), 2);
}

TEST_F(QuestTest, ANewListOfQuestsLeavesTheOthersAsTheyAre) {
    logInWithoutScene();
    auto* task = &quest("2500102");
    int count = task->typeCount;
    quests().initQuest(parseJsonDictionary(R"({"task": [{"id": "2100115", "num": 8}]})")->array("task"));
    // The map must still hold the very object of the table, not a new one, and the list that names
    // only 2100115 must not set back or count again what it leaves out.
    EXPECT_EQ(quests().sevenDayTasks.at("2500102").get(), &quest("2500102"));
    EXPECT_EQ(std::tuple(task->typeCount, task->num, task->dayType), std::tuple(count, 1, 1));
    EXPECT_EQ(quests().currentQuests.at("2100115")->num, 8);
}

TEST_F(QuestTest, AClaimWithoutAnswerIsTheLastOneForFiveSeconds) {
    logInWithoutScene();
    server.on("task.reward.get", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    claim("2100203");
    // Together with the 0.1 seconds in claim this makes 4.6, still under five; the next 0.6 lead
    // to 5.2, and a new claim is allowed.
    hurry(4.5f);
    EXPECT_TRUE(quests().isGettingReward);
    hurry(0.6f);
    EXPECT_FALSE(quests().isGettingReward);
}

TEST_F(QuestTest, GoalsListTheNearestLevelsFirst) {
    logInWithoutScene();
    quests().resetBuildQuest(false);
    // The goals 400008 and 400014 lie just outside those that are listed, 400013 just inside.
    EXPECT_FALSE(quests().getQuestFormMapById("400008"));
    EXPECT_TRUE(quests().getQuestFormMapById("400013"));
    EXPECT_FALSE(quests().getQuestFormMapById("400014"));
    auto* nearest = quests().getShowQuest()->array(int(QuestGoals::BuildingGroup));
    ASSERT_EQ(nearest->size(), 5);
    EXPECT_EQ(nearest->integer(4) % 100, 1);

    answerWith("task.reward.info", R"({"400009": [{"type": 0, "value": 5}, {"type": 3, "value": 0}, {"type": 6, "value": 2}]})");
    deliver(new QuestRewardInfoGetCommand);
    // The reward with the value 0 is dropped, type 6 moves before type 0, and the numbers come out
    // as text.
    EXPECT_EQ(writeJson(quests().getQuestFormMapById("400009")->rewards),
              R"([{"type":"6","value":"2"},{"type":"0","value":"5"}])");
}

TEST_F(QuestTest, EveryRowPromisesRewardsThatExist) {
    for (auto* group : {"quest", "questReward", "achievement", "dailyChest"}) {
        for (auto& row : recordsIn(*groupFor(group))) {
            auto rewards = Reward::allPromised(rewardsOf(row->text("reward")));
            EXPECT_FALSE(rewards.empty()) << row->text("id");
            // A reward without a name stands for an id that leads to nothing the game knows.
            for (auto& reward : rewards) EXPECT_NE(reward.name(), "") << row->text("id");
        }
    }
}

TEST_F(QuestTest, TheMainLineAsksForNoBuildingBeforeTheCastleAllowsIt) {
    // Follows the castle as the main line raises it. A quest for a wall of level 4, say, fails if
    // it stands before the quest that asks for a castle of level 4.
    int castleLevel = 1, order = 0;
    for (auto& row : recordsIn(*groupFor("quest"))) {
        if (row->integer("type") != QuestType::Main) continue;
        EXPECT_EQ(row->integer("Order"), ++order) << "the server goes by the order of the rows";
        int building = row->integer("type2"), level = row->integer("para2");
        if (building == BuildingType::Main) castleLevel = level;
        else if (building) EXPECT_LE(std::max(level, rowFor(building)->integer("open")), castleLevel) << row->text("id");
    }
}

TEST_F(QuestTest, ThePortsCommandsSayWhatTheyWant) {
    logInWithoutScene();
    const std::pair<CommandBase*, const char*> cases[] = {
        {new TimeExchangeCommand(5, 320), R"({"online": 5, "time": 320})"},
        {new DailyRewardCheckInCommand(true, 1, 2, 3), R"({"vip": 1, "num": 1, "newNum": 2, "oldNum": 3})"},
        {new NewPlayerRewardCommand("3010100+2"), R"({"guideStep": "3010100+2"})"},
    };
    for (auto [command, request] : cases) {
        auto name = command->getCommand();
        // The refusal has to be in place before the command goes out. What the server would answer
        // does not matter here, only the request.
        refuse(name, Refusal::NotYet);
        deliver(command);
        EXPECT_TRUE(sent.has(name, request));
    }
    // This answer is a refusal that still carries the time of the next chest. It comes in
    // milliseconds and is kept in seconds, so 1700000500000 becomes 1700000500.
    answerWith("cargo.reward", R"({"errorCode": "refusal_not_yet", "cargo": {"rewardTime": 1700000500000}})");
    deliver(new TimeRwdCommand);
    EXPECT_EQ(port().cargoTime, 1'700'000'500);
    EXPECT_EQ(posted.count(News::cargoClaimed), 1) << "the chest that is gone leaves the screen";
}

TEST_F(QuestTest, NewsOfAnEventAreKeptOnceByTheirTime) {
    logInWithoutScene();
    deliverPush("push.activity.event", R"({"ct": 1700000001000, "t": 6, "p": ["Ada", "Keep"]})");
    deliverPush("push.activity.event", R"({"ct": 1700000001000, "t": 11})");
    auto& news = events().newEvents;
    // Both pushes carry the same time, which is the key as it was sent, so the second replaces the
    // first and type 11 remains.
    ASSERT_EQ(news.size(), 1);
    EXPECT_EQ(news.at("1700000001000")->type, 11);

    deliverPush("push.score.update");
    EXPECT_EQ(posted.count(News::scoreEventChanged), 1);
}

}  // namespace
