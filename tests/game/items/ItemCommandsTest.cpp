/*
 * Holds the client's item and equipment commands, and the server's pushes, against scripted
 * messages. A command is built from a table row, sent once to a refusal and once to a granted
 * reply, then judged by its request, error code, game state and posted news. Pushes are delivered
 * straight to the client and judged by state and news. The rows of a table share one logged-in
 * game, so a row begins with the counts and gold that the rows before it left.
 */
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/StatusCommands.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MakingCommands.h"
#include "game/models/State.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

constexpr int minute = 200201;

using ItemCommandsTest = RunningGame;

// `make` is a function because a row is sent twice and needs a fresh command for both runs.
// `hasWorked` has to be false until the reply has come: a condition that the starting state
// already meets fails in the refused run.
struct CommandCase {
    CommandBase* (*make)();
    const char *name, *request, *reply;
    bool (*hasWorked)();
    const char* news = nullptr;
};

// Order matters. The first row brings the count of `minute` to 50 and the hot purchase makes it
// 52; later rows set gold to 90 and then 11, so the check for 3450 has to come before them. The
// status row sends two entries of the same `type2` and expects the first alone to be kept.
const CommandCase commands[] = {
    {[]() -> CommandBase* {
         return new ToolBuyCommand("item.buy", 200201, 3, {.quiet = true, .batch = true, .withGold = false});
     },
     "item.buy", R"({"itemId": "200201", "num": 3, "gold": 0, "batch": 1})",
     R"({"item": {"itemId": 200201, "count": 50}, "accPoint": 7})",
     [] { return countOf(minute) == 50 && ownAlliance().accPoint == 7 && player().gold == 3450; }},
    {[]() -> CommandBase* { return new ToolHotGetCommand; }, "hot.item.get", "{}",
     R"({"hotItem": [{"itemId": 200201, "price": 2, "num": 9}]})", [] { return toolOf(minute).hotPrice == 2; },
     "msg.tool.hotget.return"},
    {[]() -> CommandBase* { return new ToolHotBuyCommand("200201", 2, 5); }, "hot.item.buy",
     R"({"itemId": "200201", "num": 2, "price": 5})", R"({"item": {"itemId": 200201, "count": 52}, "hotItem": {"num": 7}})",
     [] { return toolOf(minute).hotNum == 7; }},
    {[]() -> CommandBase* { return new ToolMerchantRefreshCommand; }, "hot.item.refresh", "{}",
     R"({"remainGold": "90.7", "goldCost": "20", "bestItem": {"goodsId": "200207;2"}})",
     [] { return player().gold == 90 && tools().m_merchantRefreshCost == 20 && tools().m_merchantBestItem.itemNum == 2; },
     "city_resources_update"},
    {[]() -> CommandBase* { return new ToolSellCommand("201010", 4); }, "recover.draw", R"({"itemId": "201010", "itemNum": 4})",
     R"({"dec": {"itemId": 201010, "count": 1}, "resource": {"wood": 5}})",
     [] { return countOf(201010) == 1 && state().resourceInfo.wood == 5; }},
    {[]() -> CommandBase* {
         // The two strings are read as pairs by place: 5 of 200511 and 20 of 200202 make one
         // 200504. The reply is empty, so the client has to do these sums itself.
         auto& piece = toolOf(200511);
         piece.para2 = "200511|200202";
         piece.para3 = "5|20";
         return new ItemComposeCommand(200511);
     },
     "item.compose", R"({"itemId": "200511"})", "{}",
     [] { return countOf(200504) == 1 && countOf(200511) == 7 && countOf(200202) == 1; }},
    {[]() -> CommandBase* { return new ShowStatusItemCommand; }, "show.status.item", "{}",
     R"({"statusItems": [{"type2": 9, "id": 1, "endTime": 9e12}, {"type2": 9, "id": 2, "endTime": 9e12}]})",
     [] { return tools().m_statusItems.size() == 1 && tools().m_statusItems.begin()->second->integer("id") == 1; }},
    {[]() -> CommandBase* { return new ToolQueueAddCommand(3); }, "tool.queue.buy", R"({"num": 3})", R"({"materialBackup": 3})",
     [] { return player().materialBackup == 3; }, "updateLockCell"},
    {[]() -> CommandBase* { return new ToolHavestCommand("q"); }, "havest.tool", R"({"quuid": "q", "index": 0})",
     R"({"add": {"itemId": 201030, "count": 2}, "queue": {"updateTime": 0}})", [] { return countOf(201030) == 2; },
     "mateTool.create.end"},
    {[]() -> CommandBase* { return new EquipmentCreateCommand("1000005"); }, "equipment.create", R"({"itemId": "1000005"})",
     R"({"add": {"uuid": "new", "itemId": 1000003}, "gold": 11})",
     [] { return equipment().getPiece("new").color == 3 && player().gold == 11; }, "equip.create.end"},
    {[]() -> CommandBase* { return new EquipmentCommand("equip_1", "equip.takeOff"); }, "equip.takeOff", R"({"uuid": "equip_1"})",
     "{}", [] { return equipment().IsCanSetEquipBySite(0); }, "equip.takeoff.msg"},
};

TEST_F(ItemCommandsTest, ARefusalChangesNothingAndAReplyDoes) {
    logInWithoutScene();
    pass(0.1f);
    for (auto& row : commands) {
        SCOPED_TRACE(row.name);
        // The refusal comes first: after a granted reply `hasWorked` would be true already and
        // couldn't show that a refusal changes nothing.
        for (bool isGranted : {false, true}) {
            if (isGranted) answerWith(row.name, row.reply);
            else refuse(row.name, "refusal_not_allowed");
            auto answer = ask(row.make());
            EXPECT_TRUE(sent.has(row.name, row.request));
            EXPECT_EQ(answer->getErrorCode(), isGranted ? NetResult::Success : NetResult::ServerError);
            EXPECT_EQ(row.hasWorked(), isGranted);
            if (row.news && isGranted) EXPECT_GT(posted.count(row.news), 0);
        }
    }
}

TEST_F(ItemCommandsTest, PushesBringItemsGoldAndOffers) {
    // Static, so that the lambdas of the table can call it without a capture, which a plain
    // function pointer doesn't allow.
    static auto pack = [] { return state().goldExchangeList.at("77").get(); };
    // Rows build on one another: gold goes from 5 to 6, and the `push.pay` with `buy_gold_pack`
    // must leave it at 6, not 7. `exchange.new` brings offer 77 twice and the later price wins; it
    // must precede the `push.gold` rows, as `pack` uses `at`, which throws when 77 is missing. For
    // the unknown 78 the news goes out but no offer is made.
    const struct {
        const char *name, *message, *news;
        bool (*hasWorked)();
    } pushes[] = {
        {"push.item.add", R"({"itemId": 200201, "count": 99})", "update_head_tips", [] { return countOf(minute) == 99; }},
        {"push.item.del", R"({"itemId": 200201, "count": 0})", "update_head_tips", [] { return countOf(minute) == 0; }},
        {"push.sync.gold", R"({"gold": 5})", "city_resources_update", [] { return player().gold == 5; }},
        {"push.pay", R"({"gold": 6})", "city_resources_update", [] { return player().gold == 6; }},
        {"push.pay", R"({"gold": 7, "buy_gold_pack": 1})", nullptr, [] { return player().gold == 6; }},
        {"exchange.new", R"({"exchange": [{"id": "77", "price": "1"}, {"id": "77", "price": "2"}]})", "GoldExchange.Change",
         [] { return pack()->price == "2"; }},
        {"push.gold", R"({"itemId": "77", "bought": true, "popup": 3})", "exchange.info",
         [] { return pack()->bought && pack()->popup == 3; }},
        {"push.gold", R"({"itemId": "78"})", "exchange.info", [] { return !state().goldExchangeList.contains("78"); }},
        {"push.world.firework", R"({"point": 4})", "showFirework", nullptr},
        {"push.businessman.refresh", R"({"k8": 70})", nullptr, [] { return tools().getMerchanteCostTip() == 70; }},
    };
    logInWithoutScene();
    for (auto& push : pushes) {
        // Traces the message and not the name, because `push.pay` and `push.gold` come more than
        // once.
        SCOPED_TRACE(push.message);
        deliverPush(push.name, push.message);
        if (push.hasWorked) EXPECT_TRUE(push.hasWorked());
        if (push.news) EXPECT_GT(posted.count(push.news), 0);
    }
}

}  // namespace
