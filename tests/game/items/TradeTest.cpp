/*
 * These tests buy, compose, sell and make items for Rowena and check what that does to her gold,
 * wood and item counts. A test calls the tool or queue controller or delivers a command, then lets
 * settleAndCompare pass a moment and demand that game and server agree. Callbacks made by noting
 * leave their words in done, so the order and absence of answers can be checked too. Requests sent
 * without settling in between are meant to overlap.
 */
#include "engine/system/KeyValueStore.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/News.h"
#include "game/items/News.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "host/answers/city/Harvest.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Item ids. They double as text in the workshop's order list, such as "201010;201020", and minute
// also serves as a price type, so that a good is paid for with items.
constexpr int minute = 200201, hour = 200204, ingot = 201010, leather = 201020, linen = 201030;

/// Rowena buys, sells and makes items.
struct TradeTest : RunningGame {
    // The workshop is set up before the login, so that the state the game starts from has it
    // already.
    TradeTest() {
        own(server, BuildingType::MaterialWorkshop, 18, 1);
        logInWithoutScene();
    }

    // Time has to pass first: before the answers are in, the game may be ahead of the server and
    // the two would differ.
    void settleAndCompare() {
        pass(0.2f);
        EXPECT_THAT(Agreement::differences(server), testing::IsEmpty());
    }
    // The callback holds the fixture's address and writes into done when it runs, so it must not
    // run after the test has ended. A purchase that is refused is expected to leave no word.
    Callback* noting(std::string what) {
        return Callback::create(nullptr, [=, this](Object*) { done.push_back(what); });
    }
    // Positions count from 1 and the list from 0: position 4 reads index 3. A position beyond the
    // list throws from at(). The result is false when the purchase isn't even tried, as when she
    // can't pay.
    bool buyGood(int position, Callback* onDone = nullptr) {
        return tools().buyMerchantTool(tools().m_merchantGoods.at(size_t(position - 1)), position, onDone);
    }

    // Copies the ids, so that a list taken before a purchase or refresh can be compared with the
    // one after it.
    static std::vector<int> goods() {
        std::vector<int> ids;
        for (auto& good : tools().m_merchantGoods) ids.push_back(good.itemId);
        return ids;
    }

    // What the callbacks noted, in the order in which they ran.
    std::vector<std::string> done;
};

// All three purchases are under way before the first answer is awaited. The refusal in the middle
// must neither call its own callback nor use up that of the hour behind it.
TEST_F(TradeTest, EachPurchaseCallsItsOwnBuyer) {
    constexpr int notForSale = 200005;
    tools().buyTool(minute, 1, {.done = noting("minute")});
    tools().buyTool(notForSale, 1, {.done = noting("refused")});
    tools().buyTool(hour, 1, {.done = noting("hour")});
    settleAndCompare();
    EXPECT_THAT(done, ElementsAre("minute", "hour"));
    EXPECT_EQ(posted.count(News::purchaseRefused), 1);
}

TEST_F(TradeTest, APackHasItsOwnPriceAndAChosenCountThatOfEachPiece) {
    constexpr int badge = 200663;
    auto before = player().gold;
    // As a batch, ten badges cost 800 together. Below, cost is again the sum for the whole
    // purchase: ten badges take 720, not ten times 720.
    tools().buyTool(badge, 10, {.batch = true});
    settleAndCompare();
    EXPECT_EQ(player().gold, before - 800);
    tools().buyTool(badge, 10, {.cost = 720});
    settleAndCompare();
    EXPECT_EQ(player().gold, before - 800 - 720);
}

// An hour costs 80 here, and five are to be had in a day. The sixth is asked for before the first
// answer is in, yet only 5 * 80 = 400 gold may go. A day of 86400 seconds later the offer stands
// again.
TEST_F(TradeTest, HotOffersAreCheaperAndRunOutForTheDay) {
    auto before = player().gold;
    deliver(new ToolHotGetCommand);
    tools().buyHotTool(hour, 5, noting("five"));
    tools().buyHotTool(hour, 1, noting("a sixth"));
    settleAndCompare();
    EXPECT_EQ(player().gold, before - 5 * 80);
    skip(86400);
    tools().buyHotTool(hour, 1, noting("the next day"));
    settleAndCompare();
    EXPECT_THAT(done, ElementsAre("five", "the next day"));
}

TEST_F(TradeTest, TheMerchantReplacesWhatIsBought) {
    // The merchant counts as arriving until her goods have been asked for.
    EXPECT_EQ(tools().getMerchante_state(), Merchant::Arriving);
    deliver(new ToolMerchantGetCommand);
    ASSERT_EQ(goods().size(), 4u);
    for (size_t purchases = 1; purchases <= 12; ++purchases) {
        // The place runs through 1, 2, 3, 0 and around again, so twelve purchases empty each of
        // the four places three times. A replacement that went to another place would show at
        // once.
        size_t place = purchases % 4;
        int bought = goods()[place];
        ASSERT_TRUE(buyGood(int(place) + 1, noting("good"))) << "she can't pay for " << bought;
        settleAndCompare();
        EXPECT_EQ(done.size(), purchases);
        EXPECT_NE(goods()[place], bought);
    }

    auto shown = goods();
    // Asking for the goods again without a purchase must not shuffle them.
    deliver(new ToolMerchantGetCommand);
    EXPECT_EQ(goods(), shown) << "the goods keep their places";
    auto before = player().gold;
    // The first refresh is free and the second costs 10 gold, which is why gold is compared after
    // each.
    deliver(new ToolMerchantRefreshCommand);
    EXPECT_EQ(player().gold, before);
    deliver(new ToolMerchantRefreshCommand);
    EXPECT_EQ(player().gold, before - 10);
}

TEST_F(TradeTest, NewGoodsAreSortedAndItemsCanPay) {
    // Of these five goods, items 1 and 2 are in the saved order below, while 200204 and 3 are new.
    // The good with the id 98765432 is absent from the order saved afterwards.
    answerWith("hot.item.v2.get",
               R"({"hotItem": [{"itemId": 1, "itemNum": 5, "priceType": 200201, "price": 4}, {"itemId": 2, "itemNum": 6},
                                                  {"itemId": 200204, "itemNum": 1, "priceType": 1, "price": 9999}, {"itemId": 3, "itemNum": 7},
                                                  {"itemId": 98765432, "itemNum": 1, "price": 1}]})");
    // The saved order is a list of itemId:itemNum pairs. After the goods arrive the new pairs
    // 200204:1 and 3:7 stand first and the known ones follow, so position 1 is the hour for 9999
    // and position 4 is item 1.
    KeyValueStore::shared().set("tool.merchante.save.index", "1:5,2:6");
    deliver(new ToolMerchantGetCommand);
    EXPECT_EQ(KeyValueStore::shared().text("tool.merchante.save.index"), "200204:1,3:7,2:6,1:5");
    EXPECT_FALSE(buyGood(1)) << "she has too little stone";

    // Position 4 is paid for in minutes. The count is read before any time passes and again after
    // the answer: 30 both times shows that the price is taken at once and not a second time.
    answerWith("hot.item.v2.buy", R"({"hotItem": {"itemId": 0, "itemNum": 8}})");
    EXPECT_TRUE(buyGood(4));
    EXPECT_EQ(countOf(minute), 30) << "ahead of the answer";
    pass(0.1f);
    EXPECT_EQ(countOf(minute), 30);
    // The answer offers itemId 0 in exchange, which leaves the bought place, here the last one,
    // with type 0.
    EXPECT_EQ(tools().m_merchantGoods.back().type, 0);
}

TEST_F(TradeTest, PiecesMakeAChestThatOpens) {
    constexpr int piece = 200511, chest = 200504;
    auto before = player().gold;
    // The command names the piece and not the chest it makes. Two pieces remain after two rounds,
    // and useTool then succeeds only if the game knows of a chest.
    deliver(new ItemComposeCommand(piece));
    deliver(new ItemComposeCommand(piece));
    settleAndCompare();
    EXPECT_EQ(countOf(piece), 2);
    ASSERT_TRUE(tools().useTool(chest));
    settleAndCompare();
    EXPECT_EQ(player().gold, before + 200);
}

TEST_F(TradeTest, AWorkshopMakesMaterialsThatSell) {
    stopDeliveries(server);
    // wood is a reference and follows the state, whereas woodBefore is a copy that stays as it
    // was.
    auto& wood = state().resourceInfo.wood;
    auto woodBefore = wood, goldBefore = player().gold;
    // The refused material costs nothing, but the command still posts its news, so whoever waits
    // for an answer gets one.
    deliver(new MaterialMadeCommand(std::to_string(linen + 2), 1, 0));
    EXPECT_EQ(posted.count(News::materialMakingAnswered), 1);
    EXPECT_EQ(wood, woodBefore) << "beyond the room's level";

    // Three pieces of linen take 1500 wood, 500 each, when the work starts. They are counted as
    // hers only once the queue is harvested, 900 seconds later.
    deliver(new MaterialMadeCommand(std::to_string(linen), 3, 0));
    EXPECT_EQ(wood, woodBefore - 1500);
    skip(900);
    deliver(new HavestEquipCommand(queueOf(QueueType::Crafting3).uuid));
    EXPECT_EQ(countOf(linen), 3);
    EXPECT_EQ(player().gold, goldBefore);

    // With 1 as the last argument the piece is there at once, without skipping time or harvesting,
    // and it costs gold besides the 500 wood.
    deliver(new MaterialMadeCommand(std::to_string(linen), 1, 1));
    EXPECT_EQ(countOf(linen), 4);
    EXPECT_LT(player().gold, goldBefore);
    deliver(new ToolSellCommand(std::to_string(linen), 2));
    // 2000 wood went into four pieces, and two of them sold at 400 each bring 800 back.
    EXPECT_EQ(wood, woodBefore - 2000 + 800);
    settleAndCompare();
}

TEST_F(TradeTest, TheMaterialWorkshopWorksThroughItsOrders) {
    auto work = []() -> auto& { return queueOf(QueueType::Material); };  // a refusal has all queues read anew
    // Each collection settles and compares as well, so a collection that only the game believed in
    // would fail here.
    auto collect = [&] {
        queues().autoHavestMateTool(work().qid, 0);
        settleAndCompare();
    };
    // With two places, the third order is refused and must leave the first two as they are.
    for (int item : {ingot, leather, linen}) tools().startMakeTool(item);
    settleAndCompare();
    EXPECT_EQ(work().allId, "201010;201020") << "it has two places";
    tools().addMakeToolQueue(3);
    tools().startMakeTool(linen);
    // Places count from 0 here, and 0 is the ingot in work. The orders go from
    // 201010;201020;201030 to 201010;201030, and the linen added next makes the three expected
    // below. All four requests overlap.
    tools().cancelMakeTool(1);
    tools().startMakeTool(linen);
    settleAndCompare();
    EXPECT_EQ(work().allId, "201010;201030;201030");
    collect();
    EXPECT_EQ(work().itemId, ingot);
    EXPECT_NE(work().key, "") << "collecting too early loses nothing";

    // The first collection takes the ingot and the second the linen behind it. One linen is still
    // in work afterwards.
    skip(1200);
    collect();
    collect();
    EXPECT_EQ(std::pair(countOf(ingot), countOf(linen)), std::pair(15, 1));
    auto before = player().gold;
    // 20 gold is offered for the time that is left, and the price may come out slightly lower:
    // more than 15 and at most 20. The linen is hers without another collection, and the empty key
    // shows that no work remains.
    queues().startCCDQueue(work().qid, {.gold = 20});
    settleAndCompare();
    EXPECT_EQ(countOf(linen), 2);
    EXPECT_THAT(before - player().gold, testing::AllOf(testing::Gt(15), testing::Le(20)));
    EXPECT_EQ(work().key, "");
}

}  // namespace
