/*
 * Feeds replies in several forms to `rewardKeeper()` and `rewardFlights()` and checks what reaches
 * the player, the stores, the bag and the screen. Replies are mostly parsed from JSON and handed
 * over; a total in one replaces what the game holds, and the gain can be the difference between
 * the two. Expected gains therefore rest on what was there before the call. Later tests cover the
 * pictures in flight, rewards written as text, and rewards that wait for the server's answer.
 */
#include "engine/system/Json.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/RewardCommands.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"
#include "host/server/player/Rewards.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr int hourItem = 200204;

// Gives null when the JSON holds something other than an array, since the cast fails.
Array* listFrom(std::string_view json) { return dynamic_cast<Array*>(parseJson(json)); }

struct RewardTest : RunningGame {
    RewardTest() {
        logInWithoutScene();
        // Item gains are counted from these ten: a reply that says 12 brings 2. News posted up to
        // here is dropped afterwards, so that the counts in the tests start from zero.
        tools().addTool(hourItem, 10);
        posted.clear();
    }

    static int hoursInBag() { return countOf(hourItem); }
    // Null when nothing flies, by which the tests tell that a flight has ended or never began.
    static Node* flight() { return scenes().getCurrentLayerByLevel(SceneController::PopupLevel)->getChildByTag(250); }
};

TEST_F(RewardTest, AListSetsTheTotalsItNamesAndTellsTheGains) {
    auto experience = player().exp;
    auto* list = listFrom(R"([{"type": 0, "value": 1500, "total": 9000000000}, {"type": 9, "value": 5, "total": 77}, {"type": 17},
                              {"type": 7, "value": {"itemId": 200204, "count": 12}}, {"type": 6, "value": 30}])");
    // Three numbers stand for one reward: 7, 200204, 2 is the item and its gain, 12 - 10. The
    // entry of type 17 has no value and drops out, so four of five remain, in another order than
    // they came. This has to be read before `retReward` raises the bag to 12, or no gain would be
    // left.
    EXPECT_EQ(writeJson(rewardKeeper().retRewardArr(list)), "[6,30,0,9,5,0,0,1500,0,7,200204,2]");
    EXPECT_EQ(rewardKeeper().getRewardCountInArrayByIndex(list, 3), 2);
    EXPECT_EQ(rewardKeeper().getRewardNameInArrayByIndex(list, 4), "");

    EXPECT_EQ(rewardKeeper().retReward(list), "Experience + 30  Power + 5  Wood + 1,500  Speed-up: 1 hour + 2  ");
    // Too large for 32 bits, so the total has to pass through whole.
    EXPECT_EQ(state().resourceInfo.wood, 9'000'000'000);
    EXPECT_EQ(player().questpower, 77);
    // The entry of type 6 names no total: its 30 is told, but there is nothing to set.
    EXPECT_EQ(player().exp, experience);
    EXPECT_EQ(hoursInBag(), 12);
    EXPECT_EQ(rewardKeeper().retReward(list), "") << "a list is given once";
    EXPECT_EQ(posted.count(News::resourcesChanged), 1);
}

TEST_F(RewardTest, CrystalsAreCountedByGameAndServer) {
    auto crystals = player().crystal;
    // The text form is type, id and amount. The server adds the amount to its own record and the
    // game applies the reply, so both must end 120 higher after 20 by one way and 100 by the
    // other.
    EXPECT_EQ(rewardKeeper().retReward(grant(server, *rewardsOf("19,0,20"))), "Shards + 20  ");
    EXPECT_EQ(player().crystal, crystals + 20);
    rewardFlights().retReward2(grant(server, *rewardsOf("19,0,100")), false);
    EXPECT_EQ(player().crystal, crystals + 120);
    EXPECT_EQ(server.player()->dictionary("user")->integer64("crystal"), crystals + 120);
}

TEST_F(RewardTest, TotalsReturnTheirDifferences) {
    state().resourceInfo.wood = 4200;
    state().resourceInfo.dragonFood = 100;
    // The answer is a flat list of names and differences: 5000 - 4200 gives 800 for wood, 300 -
    // 100 gives 200 for dragonFood. Its order is not that of the reply.
    auto apply = [](std::string_view json) { return writeJson(rewardFlights().retReward(parseJsonDictionary(json))); };
    EXPECT_EQ(apply(R"({"dragonFood": 300, "wood": 5000})"), R"(["wood",800,"dragonFood",200])");
    // Goods set the count in the bag but are no part of the answer.
    EXPECT_EQ(apply(R"({"goods": [{"itemId": "200204", "count": 11}]})"), "[]");
    EXPECT_EQ(hoursInBag(), 11);
    EXPECT_EQ(posted.count(News::resourcesChanged), 1);

    // An `errorCode` keeps the rest of the reply from being applied, so wood stays at 5000. The
    // two codes differ in whether a popup opens.
    EXPECT_EQ(apply(R"({"errorCode": "E100001", "wood": 1})"), "[]");
    EXPECT_EQ(popups().getCurrViewCount(), 0);
    EXPECT_EQ(apply(R"({"errorCode": "E100049", "wood": 1})"), "[]");
    EXPECT_EQ(popups().getCurrViewCount(), 1) << "the offer to update";
    EXPECT_EQ(state().resourceInfo.wood, 5000);
}

TEST_F(RewardTest, WhatIsGivenFliesAndLeavesTheScreenFree) {
    constexpr auto list = R"([{"type": 20, "value": 8, "total": 40}, {"type": 9, "value": 5, "total": 1},
                              {"type": 7, "value": {"itemId": 200204, "count": 13}}])";
    // Unlike `retReward` of the keeper, this passes over the total of type 9; militiaMan does get
    // its 40.
    EXPECT_EQ(writeJson(rewardFlights().retReward2(listFrom(list), true)), R"(["militiaMan",8])");
    EXPECT_EQ(world().militiaMan, 40);
    EXPECT_NE(player().questpower, 1);
    EXPECT_EQ(hoursInBag(), 13);
    ASSERT_TRUE(flight());
    EXPECT_THAT(textsOn(flight()), testing::IsSupersetOf({"+3", "+8"}));
    hurry(1.5f);
    EXPECT_FALSE(flight());

    // Neither a call with the flight switched off nor an empty list may leave a node behind.
    rewardFlights().retReward2(listFrom(list), false);
    rewardFlights().flyToolReward(Array::create());
    EXPECT_FALSE(flight());

    rewardFlights().flyToolReward(rewardFlights().getFlyArr(listFrom(R"([{"type": 5, "value": 20}, {"type": 6, "value": 1}])")));
    EXPECT_THAT(textsOn(flight()), ElementsAre("+20")) << "an amount among items is itself";
}

TEST_F(RewardTest, NoViewClosesUnderTheFlyingPictures) {
    openPopup(TipsNewView::create("Story", "Once upon a time", HorizontalAlignment::Left));
    pass(0.5f);
    rewardFlights().flyReward(listFrom(R"(["wood",1])"));
    // The first tap falls while the picture is in the air and must leave the view open. After
    // another 1.5 seconds the flight is over, and the same tap closes it.
    for (bool isOpen : {true, false}) {
        tap({5, 5});
        EXPECT_EQ(front() != nullptr, isOpen);
        pass(1.5f);
    }
}

TEST_F(RewardTest, RewardsStandInCentredRowsOfFiveAndClearOfEachOther) {
    rewardFlights().flyReward(listFrom(R"(["wood",1, "food",2, "iron",3, "stone",4, "gold",5, "exp",6, "honor",7])"));
    rewardFlights().flyReward(listFrom(R"(["wood",8])"));
    pass(0.6f);
    std::vector<std::pair<long, long>> places;
    // Places are measured from (320, 568). Five pictures 120 apart reach from -240 to 240; the two
    // left over are centred at -60 and 60, one row higher. The second reply begins a further row,
    // at 400.
    for (auto& icon : flight()->getChildren())
        places.emplace_back(std::lround(icon->getPosition().x - 320), std::lround(icon->getPosition().y - 568));
    EXPECT_EQ(places,
              (decltype(places){{-240, 160}, {-120, 160}, {0, 160}, {120, 160}, {240, 160}, {-60, 280}, {60, 280}, {0, 400}}))
        << "those of the second reply above the others";
}

TEST_F(RewardTest, OtherFormsAreRead) {
    // Bars part the entries and commas their fields. Power becomes type 9 and goods type 7; the
    // others, among them a short entry and an empty one, leave nothing.
    EXPECT_EQ(writeJson(rewardKeeper().getBossReward("power,0,120|gem,5,1|gold,0,1|wood,7||goods,200101,3")),
              R"([{"t":"9","v":"120","id":"0"},{"t":"7","v":"3","id":"200101"}])");
    // The amount under `wood_not_collected` joins the entry for wood and makes none of its own;
    // exp has no such amount and gets 0.
    EXPECT_EQ(
        writeJson(rewardKeeper().getRewardArr(parseJsonDictionary(R"({"wood": 300, "wood_not_collected": 100, "exp": 20})"))),
        R"([{"type":"6","value":"20","notCollect":"0"},{"type":"0","value":"300","notCollect":"100"}])");
    auto promised = Reward::allPromised(
        listFrom(R"([{"type": 7, "value": {"id": 200204, "num": 2}}, {"type": 7, "value": {"itemId": 200204, "count": 2}}])"));
    ASSERT_EQ(promised.size(), 2);
    for (auto& reward : promised) EXPECT_EQ(std::pair(reward.id, reward.amount), std::pair(hourItem, int64_t(2)));
}

TEST_F(RewardTest, ARewardThatCameWithANoticeWaitsUntilTheServerGivesIt) {
    auto* data = parseJsonDictionary(R"({"pushActivity": [{"actId": "a", "reward": "5,0,25"}]})");
    // This tells the game alone. The server's record is still without the reward, so the first
    // request leaves it waiting.
    rewardFlights().initGCMRewardData(data);
    auto gold = player().gold;
    rewardFlights().sendReward("a");
    pass(0.1f);
    EXPECT_EQ(rewardFlights().waitingRewards.size(), 1) << "the server knows of none";

    server.player()->set("pushActivity", parseJson(R"([{"actId": "a", "reward": "5,0,25"}])"));
    // Both calls come before any time passes, and still the 25 gold may be added just once.
    for (int times = 0; times < 2; ++times) rewardFlights().sendReward("a");
    pass(0.1f);
    EXPECT_TRUE(rewardFlights().waitingRewards.empty());
    EXPECT_EQ(player().gold, gold + 25);
}

TEST_F(RewardTest, AnAmountThatAReplyDoesNotNameStays) {
    state().resourceInfo.silver = 50;
    // The command's own reply is held back, so the pushed `feed.reward` is what can change the
    // silver.
    server.on("activity.accept.reward", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    // MONEY is a total: 80 - 50 gives the 30 in the news. An error, or a reply without it, must
    // leave the 50 and not put 0 in its place.
    for (auto [reply, silver] : {std::pair{R"({"errorCode": "E100001"})", 50}, {"{}", 50}, {R"({"MONEY": 80})", 80}}) {
        deliver(new GCMRewardCommand("a"));
        deliverPush("feed.reward", reply);
        EXPECT_EQ(state().resourceInfo.silver, silver) << reply;
    }
    EXPECT_TRUE(posted.has(News::silverGained, R"("+ 30")"));

    // Day 1 goes to index 0, type 3 is kept as kind 2, and the sixth value is cut off. The total
    // of 9 goes to gold and leaves silver alone.
    answerWith("loginAward.receive", R"({"1": {"type": 3, "total": 9, "values": [1, 2, 3, 4, 5, 6]}, "5": {"type": 1}})");
    deliver(new LoginRewardCommand);
    EXPECT_EQ(LoginAwards::shared()->days[0].kind, 2);
    EXPECT_THAT(LoginAwards::shared()->days[0].amounts, ElementsAre(1, 2, 3, 4, 5));
    EXPECT_EQ(player().gold, 9);
    EXPECT_EQ(state().resourceInfo.silver, 80);
}

}  // namespace
