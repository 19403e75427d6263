/*
 * Uses, buys and spends items in a running game and checks the outcome on both sides. A call to
 * `tools()` sends a request, the practice server answers while time passes, and bag, player and
 * stores change with the answer; some orders take their item before that. The tests therefore note
 * the old values first, act, let a moment pass and compare differences. An item that is to be used
 * must be known to the server too, which is why several tests add it there as well as to the bag.
 */
#include "engine/scene/Director.h"
#include "game/base/LocalController.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/models/State.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/WorldController.h"
#include "host/server/Delivery.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using engine::Dictionary;

namespace {

struct ToolUseTest : RunningGame {
    ToolUseTest() { logIn(); }

    // What the server counts, which can differ from `countOf` while an answer is under way. The
    // item must have a record there.
    int countThere(int id) { return ServerCity(server).item(id)->integer("count"); }
};

TEST_F(ToolUseTest, ResourceItemsFillTheStores) {
    constexpr int woodItem = 200401;
    auto wood = state().resourceInfo.wood;
    int had = countOf(woodItem);
    ASSERT_TRUE(tools().useTool(woodItem, 3));
    EXPECT_EQ(countOf(woodItem), had) << "until the server has agreed";
    pass(0.1f);
    EXPECT_EQ(countOf(woodItem), had - 3);
    EXPECT_EQ(countThere(woodItem), had - 3);
    // Each item brings 1000 wood, so three bring 3000.
    EXPECT_EQ(state().resourceInfo.wood, wood + 3000);
    // `had` is now three more than what is left.
    EXPECT_FALSE(tools().useTool(woodItem, had)) << "more than there are";

    constexpr int stoneItem = 200411;  // of no use before the castle knows stone
    // One is put in the bag, so that the refusal cannot come from having none.
    toolOf(stoneItem).setCNT(1);
    EXPECT_FALSE(tools().useTool(stoneItem));
}

TEST_F(ToolUseTest, ThePlayerReadsWhatHisItemsBroughtAlsoWhenTheirCountCameFirst) {
    static constexpr int woodItem = 200401;
    server.doorkeeper = [](auto& command, Reply&) {
        // The push brings the lowered count before the reply to `item.use` does. By then the bag
        // already shows three fewer, so the number used cannot be taken from the change in the
        // count.
        if (command == "item.use") ::deliver("push.item.del", recordOf({{"itemId", woodItem}, {"count", countOf(woodItem) - 3}}));
        return true;
    };
    ASSERT_TRUE(tools().useTool(woodItem, 3));
    pass(0.3f);
    EXPECT_THAT(textsOn(engine::Director::shared().getRunningScene()),
                testing::Contains(textFor(Text::itemReceived, "3,000 " + textFor(Text::resourceItemWood))));
}

TEST_F(ToolUseTest, SpentItemsAreNotAskedForAgain) {
    int requests = 0, had = countOf(ItemId::Rename);
    server.on("item.use", [&](const Dictionary&, Reply&) { ++requests; });
    // The item is taken for the payment at once, and no `item.use` may follow, or it would be
    // spent a second time.
    ASSERT_TRUE(tools().takeAhead(*AdvancePayment::create(), ItemId::Rename));
    pass(0.1f);
    EXPECT_EQ(countOf(ItemId::Rename), had - 1);
    EXPECT_EQ(requests, 0);
}

TEST_F(ToolUseTest, WhatAnOrderSpendsCountsAsUsedWhenTheServerHasAgreed) {
    constexpr int spurs = 200211;
    auto isTold = [] {
        auto told = textFor(Text::itemUsed, toolOf(spurs).getName());
        return std::ranges::count(textsOn(engine::Director::shared().getRunningScene()), told) > 0;
    };
    int had = ServerCity(server).addItem(spurs, 1).integer("count");
    tools().addTool(spurs, had);
    // The refused round comes first: the item is gone from the bag while the line is cut and has
    // to come back with the refusal, since the second round again expects `had - 1`.
    for (bool isRefused : {true, false}) {
        if (isRefused) refuse("world.march.spd", Text::notEnoughItems);
        else answerWith("world.march.spd", "{}");
        cutLine(server);
        pass(0.1f);
        MarchRequests::afterMarchSpeedUp("march", spurs);
        pass(1);
        EXPECT_FALSE(isTold()) << "nobody knows of it yet";
        EXPECT_EQ(countOf(spurs), had - 1);
        server.isOpen = true;
        // In the refused round this waits out the full 40 and must not find the text.
        EXPECT_EQ(PlayedGame::passUntil(isTold, 40), !isRefused);
    }
}

TEST_F(ToolUseTest, StatusItemsStartTheirStatus) {
    constexpr int attackItem = 200611, attack = 500200, attackKind = 2, bonus = 1010;
    double end = state().statusEndTime[attack];  // it is in force already
    ASSERT_TRUE(tools().useTool(attackItem));
    pass(0.1f);
    // Eight hours, 28800 seconds, are added to the end that was there and not counted from now.
    EXPECT_EQ(state().statusEndTime[attack], end + 28800);
    // Stops the test on an empty list, because `back()` on one is undefined.
    ASSERT_FALSE(state().statusEffects[bonus].empty());
    EXPECT_EQ(state().statusEffects[bonus].back().value, 10);
    EXPECT_TRUE(tools().m_statusItems[attackKind]->has("endTime"));
}

TEST_F(ToolUseTest, ChestsBringWhatIsInThem) {
    constexpr int chest = 200501, minuteItem = 200201;
    auto wood = state().resourceInfo.wood;
    int had = countOf(minuteItem), chests = countOf(chest);
    ASSERT_TRUE(tools().useTool(chest, 2));
    pass(0.1f);
    EXPECT_EQ(countOf(chest), chests - 2);
    // One chest holds two of these and 1000 wood, so two chests give 4 and 2000.
    EXPECT_EQ(countOf(minuteItem), had + 4);
    EXPECT_EQ(state().resourceInfo.wood, wood + 2000);
}

TEST_F(ToolUseTest, VipPointsAndStaminaAreDrunkUp) {
    constexpr int vipItem = 200362;
    ServerCity(server).addItem(vipItem, 1);
    tools().addTool(vipItem, 1, "item_200362");
    auto points = player().score;
    ASSERT_TRUE(tools().useTool(vipItem));
    pass(0.1f);
    EXPECT_EQ(player().score, points + 100);

    // Stamina must be below its limit here, or the use that follows would be turned down, as the
    // last one is.
    ASSERT_LT(world().stamina, state().worldConfig.monsterCount);
    ASSERT_TRUE(tools().useTool(ItemId::Stamina, 1, Consent::Given));
    pass(0.1f);
    EXPECT_EQ(world().stamina, state().worldConfig.monsterCount) << "not more than there is room for";
    int had = countOf(ItemId::Stamina);
    EXPECT_FALSE(tools().useTool(ItemId::Stamina)) << "a rested army needs none";
    EXPECT_EQ(countOf(ItemId::Stamina), had);
}

TEST_F(ToolUseTest, ANewNameOrPortraitCostsItsItem) {
    auto name = player().name;
    // The refusal must leave both the item and the old name in place.
    server.on("user.modify.nickName", [](const Dictionary&, Reply& reply) { reply.refuse(Text::notEnoughGold); });
    tools().useItemChnageName(ItemId::Rename, "Rowan");
    pass(0.1f);
    EXPECT_EQ(countOf(ItemId::Rename), 1) << "the name was taken";
    EXPECT_EQ(player().name, name);

    auto gold = player().gold;
    tools().useItemChnagePic(ItemId::Portrait, "g015");
    pass(0.1f);
    ASSERT_EQ(countOf(ItemId::Portrait), 0);
    EXPECT_EQ(player().gold, gold);
    // The first portrait took the item and no gold. Now the bag has none, so the same call pays
    // the item's price in gold.
    tools().useItemChnagePic(ItemId::Portrait, "g012");
    pass(0.1f);
    EXPECT_EQ(player().pic, "g012");
    EXPECT_EQ(player().gold, gold - toolOf(ItemId::Portrait).price) << "without the item";
}

TEST_F(ToolUseTest, NobodyPaysGoldForANameOrPortraitForWhichHeHadAnItem) {
    ASSERT_EQ(countOf(ItemId::Rename), 1);
    auto gold = player().gold;
    // Spent on the server alone, so the game still believes it has one. The request must then fail
    // and correct the count to 0, without falling back to gold.
    ServerCity(server).spendItem(ItemId::Rename);  // on another device
    tools().useItemChnageName(ItemId::Rename, "Rowan");
    hurry(2);
    EXPECT_NE(player().name, "Rowan");
    EXPECT_EQ(countOf(ItemId::Rename), 0);
    EXPECT_EQ(player().gold, gold);

    ASSERT_TRUE(hasPortraitItem());
    tools().useItemChnagePic(ItemId::Portrait, "g015");
    // Checked before any time passes: the item counts as taken from the moment of the request, not
    // from the reply.
    EXPECT_FALSE(hasPortraitItem()) << "the next one costs gold, and he is asked";
    hurry(1);
    EXPECT_EQ(player().pic, "g015");
}

TEST_F(ToolUseTest, ABoostLetsAProducerYieldMoreForADay) {
    constexpr int woodBoost = 200027;
    ServerCity(server).addItem(woodBoost, 1);
    auto boost = [&] {
        (new BuildingAddOutPutCommand(city().getFunbuildById(BuildingKey::sawmill).uuid, BuildingKey::sawmill, "",
                                      std::to_string(woodBoost)))
            ->sendAndRelease();
        pass(0.1f);
    };
    ASSERT_EQ(city().getCanBoostBuild(BuildingType::Wood), BuildingKey::sawmill);
    boost();
    // A day is 86400 seconds; one second is allowed for the clock moving on during the request.
    EXPECT_NEAR(city().getFunbuildById(BuildingKey::sawmill).effectTime, double(gameTime()) + 86400, 1);
    EXPECT_EQ(countOf(woodBoost), 1);
    EXPECT_EQ(city().getCanBoostBuild(BuildingType::Wood), 0) << "it is boosted already";
}

TEST_F(ToolUseTest, AQuestionIsAboutTheItemAndCountThatWereAsked) {
    constexpr int asked = 200611, other = 200401;
    // The row is set so that using the item raises a question while another status of its group is
    // running, and it gets its values back at the end. The status of the item itself is taken out,
    // which leaves 500201 as the running one.
    auto* status = rowFor(500200);
    status->set("overlap", 2);
    status->set("group", 210);
    tools().m_statusGroups[2] = {500200, 500201};
    state().statusEndTime.erase(500200);
    state().statusEndTime[500201] = double(gameTime()) + 1000;
    toolOf(asked).setCNT(2);
    std::vector<std::string> uses;
    server.on("item.use", [&](const Dictionary& request, Reply& reply) {
        uses.push_back(request.text("uuid") + " " + request.text("num"));
        // Refusing keeps both items in the bag, so each of the two questions can still be
        // answered.
        reply.refuse(Text::notEnoughGold);
    });
    auto askAbout = [&](int count) {
        // False means that nothing was sent yet and a question is open. The `Ref` holds on to the
        // dialog after the next one covers it.
        EXPECT_FALSE(tools().useTool(asked, count));
        return engine::Ref(dynamic_cast<YesNoDialog*>(popups().getCurrentPopupView()));
    };
    auto first = askAbout(1), second = askAbout(2);
    EXPECT_TRUE(tools().useTool(other));
    // Another item was used meanwhile, and the later question is answered first. Each must still
    // send its own count, so the order is the other item, then 2, then 1.
    for (auto& question : {second, first}) {
        ASSERT_TRUE(question);
        question->keypressedBtnOk();
        pass(0.1f);
    }
    EXPECT_THAT(uses, testing::ElementsAre("item_200401 1", "item_200611 2", "item_200611 1"));
    status->set("overlap", 0);
    status->set("group", 200);
}

TEST_F(ToolUseTest, BuyingCostsGoldAndHappensOnce) {
    constexpr int hourItem = 200204;
    auto gold = player().gold;
    int had = countOf(hourItem), done = 0;
    auto* callback = engine::Callback::create(nullptr, [&](engine::Object*) { ++done; });
    ASSERT_TRUE(tools().buyTool(hourItem, 2, {.done = callback, .quiet = true}));
    // Comes while the first purchase is still unanswered and must have no effect: two items
    // arrive, 200 gold go, and the callback runs once.
    tools().buyTool(hourItem, 2, {.done = callback, .quiet = true});
    pass(0.1f);
    EXPECT_EQ(countOf(hourItem), had + 2);
    EXPECT_EQ(player().gold, gold - 200);
    EXPECT_EQ(done, 1);
    // One short of the 200 that two cost.
    player().gold = 199;
    EXPECT_FALSE(tools().buyTool(hourItem, 2));
}

}  // namespace
