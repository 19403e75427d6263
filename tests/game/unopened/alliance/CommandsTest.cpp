/*
 * Sends alliance shop and gift commands to the test server without any scene and compares what the
 * client then holds: stock, items, points and gifts. send() returns the refusal, or an empty text
 * when the command went through, so each rule is tried by first breaking it and then keeping it.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/EconomyCommands.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/State.h"
#include "game/unopened/alliance/commands/AllianceGiftCommands.h"
#include "game/unopened/alliance/commands/ShopStockCommands.h"
#include "tests/game/alliance/AllianceGame.h"

using namespace engine;

namespace {

using UnopenedAllianceCommands = AllianceGame;

TEST_F(UnopenedAllianceCommands, OfficersStockTheShopAndMembersBuy) {
    logInWithoutScene();
    auto& item = toolOf(200008);
    int had = item.getCNT();
    send(new AllianceShopShowCommand);
    EXPECT_EQ(item.allianceShopValue, 3);
    // Four are wanted and three are there. After the officer adds two, the same purchase succeeds
    // and leaves 3 + 2 - 4 = 1.
    EXPECT_EQ(send(new AllianceShopUserBuyCommand("200008", 4)), "alliance_sold_out");
    EXPECT_EQ(send(new AllianceShopLeaderBuyCommand("200008", 2)), Refusal::NotAllowed);
    takeRank(server, AllianceRank::Officer);
    EXPECT_EQ(send(new AllianceShopLeaderBuyCommand("200008", -2)), Refusal::BadRequest);
    EXPECT_EQ(send(new AllianceShopLeaderBuyCommand("200008", 2)), "");
    EXPECT_EQ(send(new AllianceShopUserBuyCommand("200008", 4)), "");
    EXPECT_EQ(item.allianceShopValue, 1);
    EXPECT_EQ(item.getCNT(), had + 4);
    // The alliance pays for the two stocked, the member for the four bought. The refused attempts
    // cost nothing.
    EXPECT_EQ(ownAlliance().alliancepoint, 42300 - 2 * int64_t(item.priceAll));
    EXPECT_EQ(ownAlliance().accPoint, 3120 - 4 * int64_t(item.priceAll));

    // With the stock gone from the record, the old value of 1 must be reset to 0 and not kept.
    ownAlliance(server)->remove("stock");
    send(new AllianceShopShowCommand);
    EXPECT_EQ(item.allianceShopValue, 0);
}

TEST_F(UnopenedAllianceCommands, ARefusalToStockTheShopIsNews) {
    logInWithoutScene();
    refuse("al.shop.buy.al", "E100001");
    send(new AllianceShopLeaderBuyCommand("200202", 2));
    // The refusal comes from the server, so the request must have gone out in full.
    EXPECT_TRUE(sent.has("al.shop.buy.al", R"({"goodsId": "200202", "num": 2})"));
    EXPECT_EQ(posted.count(News::purchaseRefused), 1);
}

TEST_F(UnopenedAllianceCommands, AGiftIsOpenedOnce) {
    logInWithoutScene();
    send(new AllianceShowGiftCommand);
    int had = countOf(200202);
    EXPECT_EQ(send(new OpenAllianceGiftCommand("gift_1")), "");
    EXPECT_EQ(alliances().allianceGifts.at("gift_1")->valid, 0);
    EXPECT_EQ(send(new OpenAllianceGiftCommand("gift_1")), Refusal::AlreadyDone);
    // One more and not two: the refused second opening gives nothing.
    EXPECT_EQ(countOf(200202), had + 1);
    send(new ClearAllianceGiftCommand("gift_1"));
    EXPECT_TRUE(alliances().allianceGifts.empty());
}

}  // namespace
