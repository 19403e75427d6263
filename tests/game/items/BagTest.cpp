/*
 * Plays through the bag, the mall, the use of items and the purchase dialogs, mostly by tapping
 * texts and pictures as a player does. What happened is then read from four sides: the client's
 * models, the screen, the requests recorded in sent and the test server's own records. Many tests
 * set counts, levels or marches straight in the client's models to reach a case quickly. use()
 * begins a use without the bag, and sayYes() confirms the dialog in front. Time is moved by hand,
 * so a step that needs an animation or an answer is followed by a wait.
 */
#include "engine/widgets/EditBox.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/chat/ChatController.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/items/bag/BagItemUse.h"
#include "game/items/bag/ComposeView.h"
#include "game/items/bag/StoreBagCell.h"
#include "game/items/bag/StoreBagView.h"
#include "game/items/bag/UseItemStatusView.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/ItemId.h"
#include "game/items/ItemTerms.h"
#include "game/items/mall/BatchBuyItemView.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/mall/StoreView.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/mail/News.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Items.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/WorldController.h"
#include "host/server/player/Rewards.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Typing.h"

#include <set>

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr int woodItem = 200402, shield = 200601;

struct BagTest : Story {
    static void sayYes() {
        // When no dialog is in front, the assertion marks the test as failed but leaves just this
        // helper; the test itself goes on with its next line.
        auto* dialog = front<YesNoDialog>();
        ASSERT_TRUE(dialog);
        dialog->keypressedBtnOk();
        pass(0.2f);
    }
    static void use(int itemId) { make<BagItemUse>(itemId, nullptr)->begin(); }
};

TEST_F(BagTest, APlayerBuysWoodAndUsesSeveralAtOnce) {
    auto gold = player().gold, wood = state().resourceInfo.wood;
    int had = countOf(woodItem);
    tapPicture("icon_bag.png");
    tapText("Store");
    tapText("Resources");
    tapAndWait("10,000 wood");
    tapPicture("icon_plus.png");
    tapPicture("icon_plus.png");
    // Two taps on the plus raise the number from 1 to 3, and 3 × 45 gold make 135.
    EXPECT_THAT(screen(), Contains("135"));
    tapText("Buy");
    EXPECT_THAT(screen(), Contains("Buy this? 10,000 wood × 3"));
    tapText("Confirm");
    hurry(5);
    ASSERT_TRUE(front<StoreView>()) << "the dialog has gone by itself";
    EXPECT_EQ(player().gold, gold - 135);
    EXPECT_EQ(countOf(woodItem), had + 3);

    tapText("Bag");
    tapPicture("item_200402.png");
    tapText("Use");
    // The picker starts with all that is held, so one tap on the minus leaves one item over. With
    // 2 held at first, 5 are in the bag after the purchase, 4 are used and at least 40,000 wood
    // must have come in.
    tapPicture("icon_minus.png");
    tapText("Use");
    hurry(1.5f);
    EXPECT_EQ(countOf(woodItem), 1);
    EXPECT_EQ(ServerCity(server).item(woodItem)->integer("count"), 1);
    EXPECT_GE(state().resourceInfo.wood, wood + (had + 2) * 10000);

    // A single item needs no picker: the same button now leads straight to a question that has to
    // be confirmed.
    tapText("Use");
    tapText("Confirm");
    hurry(1.5f);
    EXPECT_EQ(countOf(woodItem), 0);
    ASSERT_TRUE(front<StoreView>());
    EXPECT_FALSE(shown<StoreBagDetails>()) << "the last one leaves no row open";
}

TEST_F(BagTest, ATreasureMapThatIsThrownAwayLeavesTheBag) {
    open(StoreView::create());
    tapPicture("item_200043.png");
    tapAndWait("Use");
    tapText("Destroy");
    sayYes();
    settle();
    EXPECT_EQ(countOf(200043), 0);
    EXPECT_TRUE(front<StoreView>());
    EXPECT_FALSE(shown<StoreBagDetails>());
}

TEST_F(BagTest, FiveHundredKindsNeedOnlyTheRowsInSight) {
    for (int id = 900000; id < 900500; ++id) {
        toolOf(id) = toolOf(woodItem);
        tools().m_allPageTools.push_back(id);
    }
    openFullView(StoreView::create());
    auto* list = shown<ListView>();
    ASSERT_GT(list->count(), 125);
    // The Refs keep the rows alive while the list scrolls. With plain pointers a new row could get
    // the address of a deleted one and be counted as the same.
    std::set<Ref<ListRow>> rows;
    for (int index = 0; index < list->count(); ++index) {
        list->scrollTo(index);
        rows.insert(list->rowAt(index));
    }
    // More than 125 rows have passed by, and at most 8 objects may have served them, so the list
    // has to use its rows again.
    EXPECT_LE(rows.size(), 8);
}

TEST_F(BagTest, AnEmptyBagOpensTheMall) {
    // The counts are emptied in place and the entries stay, so the bag must go by the number held
    // and not by whether an item is known.
    for (auto& [id, info] : tools().m_toolInfos) info.CNT = 0;
    openFullView(StoreView::create());
    EXPECT_THAT(screen(), Contains("Hot"));
    EXPECT_THAT(screen(), Not(Contains("150,000 stone"))) << "the castle is too low for it";
    // With none held there is nothing to choose, and create() gives null instead of a picker.
    EXPECT_FALSE(ToolNumSelectView::create(woodItem));
}

TEST_F(BagTest, ABubbleTellsWhatAChestHoldsWhileTheFingerRests) {
    openFullView(StoreView::create(StoreType::Mall));
    auto* list = shown<ListView>();
    auto content = toolOf(201020).getName();
    // The point lies on the picture inside the last row and is turned into the coordinates of the
    // screen, which the touches are given in.
    Vec2 picture = list->rowAt(list->count() - 1)->toWorld({76, 78});
    EventDispatcher::shared().touchDown(0, picture);
    pass(0.3f);
    EXPECT_THAT(screen(), Contains(content));
    // The finger moves 60 units before it is lifted, so this ends as a drag. Lifted on the spot it
    // would count as a tap and open a purchase.
    EventDispatcher::shared().touchMove(0, picture + Vec2{0, 60});
    EventDispatcher::shared().touchUp(0, picture + Vec2{0, 60});
    pass(0.02f);
    EXPECT_THAT(screen(), Not(Contains(content)));
    EXPECT_TRUE(front<StoreView>()) << "a drag buys nothing";
}

TEST_F(BagTest, ThePlayersChoiceStaysWhileTheBagChanges) {
    constexpr int drums = 200611;
    // Brings 99 of another item while the player is busy. It is called once before the tap on Use
    // and once before the question is confirmed, the two moments at which a rebuilt bag could lose
    // the selection or pass it to another item.
    auto bringLoot = [this] { deliverPush("push.item.add", R"({"itemId": 200401, "count": 99, "uuid": "item_200401"})"); };
    openFullView(StoreView::create());
    shown<StoreBagView>()->toggle(drums);
    bringLoot();
    tapText("Use");
    bringLoot();
    sayYes();
    EXPECT_TRUE(sent.has("item.use", R"({"uuid": "item_200611"})"));
    EXPECT_EQ(countOf(drums), 0);
}

TEST_F(BagTest, WhoMovesABuildingChoosesItInTheCity) {
    toolOf(ItemId::BuildingMove).setCNT(1);
    openFullView(StoreView::create());
    shown<StoreBagView>()->toggle(ItemId::BuildingMove);
    tapText("Use");
    sayYes();
    hurry(1);
    // The views have to leave, as the building is chosen in the city behind them.
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_TRUE(city().isMoving());
}

TEST_F(BagTest, WhoPutsAnItemOnTheMapChoosesItsPlaceThere) {
    constexpr int villageItem = 200711;
    toolOf(villageItem).setCNT(1);
    use(villageItem);
    sayYes();
    // The way to the map takes a while, so the test waits for the view there instead of looking
    // once.
    EXPECT_TRUE(passUntil([] { return front<MoveCityPopUpView>() != nullptr; }));
}

TEST_F(BagTest, WhatSpeaksAgainstAUseIsToldAndNothingIsSent) {
    struct Case {
        int itemId;
        std::function<void()> prepare;
        const char* told;
    };
    // Each case sets up one obstacle and names a part of the text that tells it. The changes are
    // not taken back, so they pile up: the war of kingdoms is still on when the last two cases
    // run. Their order therefore matters, and a new case must get its own answer in spite of those
    // before it.
    const Case cases[] = {
        {ItemId::GatheringBoost, [&] { toolOf(ItemId::GatheringBoost).lvLimit = 99; }, "from lord level 99"},
        {ItemId::WallRepair, [&] { state().cityDefValue = 1'000'000; }, "needs no repair"},
        {200043, [&] { state().isCrossFight = true; }, "War of Kingdoms"},
        {ItemId::AllianceMove, [&] { player().allianceId.clear(); }, "an alliance"},
        {shield,
         [&] {
             // The last shield is said to have ended just now, so the whole waiting time is still
             // ahead.
             state().shieldBase = 5;
             state().shieldReleaseTime = mapTime();
         },
         "must wait"},
    };
    for (auto& [itemId, prepare, told] : cases) {
        popups().removeAllPopupView();
        // Hints of the case before would otherwise still be on the screen and could satisfy the
        // check of this one.
        popups().removeAllFlyHints();
        prepare();
        use(itemId);
        pass(0.3f);
        EXPECT_THAT(screen(), Contains(HasSubstr(told)));
    }
    EXPECT_EQ(sent.count("item.use"), 0);
}

TEST_F(BagTest, AShieldIsNotSoldForUseWhileArmiesAreOut) {
    // With none held the view offers to buy and use in one step, which is the path where gold
    // could be spent in vain.
    toolOf(shield).setCNT(0);
    auto& march = world().marches["out"];
    march.uuid = "out";
    march.ownerType = Relation::Own;
    march.targetType = WorldCityType::PlayerCity;
    march.marchType = MethodNormal;
    // Ten minutes in the milliseconds of map time, so the army is still out when the button is
    // tapped.
    march.endTime = mapTime() + 600'000;
    openFullView(UseItemStatusView::create(StatusKind::Protection, "Shield", ""));
    settle();
    tapAndWait(textFor(Text::buyAndUse));
    EXPECT_FALSE(front<YesNoDialog>()) << "the price is asked for nothing";
    EXPECT_THAT(screen(), Contains(textFor(Text::shieldNeedsArmiesHome)));
    // The same button is tapped again with nothing changed but the march. That the question about
    // the price now appears shows that the army was what stood in the way.
    world().marches.erase("out");
    tapAndWait(textFor(Text::buyAndUse));
    EXPECT_TRUE(front<YesNoDialog>());
}

TEST_F(BagTest, TheFestivalTokenLeadsToItsExchange) {
    openFullView(StoreView::create());
    shown<StoreBagView>()->toggle(200701);
    tapAndWait("Exchange");
    EXPECT_THAT(screen(), Contains("New goods"));
}

TEST_F(BagTest, WhatLeadsNowhereAtPresentHasNoButton) {
    // The event of the token ended a second ago and the chat's notice is switched off, so neither
    // item has a place to lead to. The row still opens, but it must show neither of the two
    // buttons.
    events().getActObj("57005")->endTime = gameTime() - 1;
    chat().setIsNoticeOpen(false);
    openFullView(StoreView::create());
    for (int item : {200701, int(ItemId::Horn)}) {
        shown<StoreBagView>()->toggle(item);
        pass(0.5f);
        EXPECT_THAT(screen(), Not(testing::AnyOf(Contains("Exchange"), Contains("Use")))) << item;
    }
}

TEST_F(BagTest, StoneIsBoostedFromTheLevelOnAtWhichItBegins) {
    toolOf(ItemId::StoneBoost).setCNT(1);
    // One level above the castle is the closest case that must fail: with a castle of level 10 the
    // boost begins at 11, and the message has to name 11.
    city().settings.stoneLevel = city().getMainCityLv() + 1;
    use(ItemId::StoneBoost);
    EXPECT_THAT(screen(),
                Contains(textFor(Text::itemNeedsCastleLevel, std::to_string(city().settings.stoneLevel), "More stone")));
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(BagTest, MasonsRepairADamagedWall) {
    state().cityDefValue = 10;
    // Client and server each hold the strength of the wall, so both are damaged alike. The repair
    // adds 500, which makes 510 out of 10.
    server.player()->dictionary("world")->set("cityDefValue", 10);
    use(ItemId::WallRepair);
    sayYes();
    EXPECT_EQ(state().cityDefValue, 510);
    EXPECT_EQ(countOf(ItemId::WallRepair), 0);
}

TEST_F(BagTest, ABoostIsSpentOnceAndComesBackWhenRefused) {
    int sawmill = city().getCanBoostBuild(BuildingType::Wood);
    // The items are added on the server first, and the total it returns is given to the client, so
    // both sides agree before the first use.
    tools().addTool(ItemId::WoodBoost, ServerCity(server).addItem(ItemId::WoodBoost, 2).integer("count"));
    // Two questions come one after the other, and each sayYes() fails the test if its dialog is
    // missing.
    auto boost = [] {
        use(ItemId::WoodBoost);
        sayYes();
        sayYes();
    };
    boost();
    EXPECT_GT(city().getFunbuildById(sawmill).effectTime, gameTime());
    // One has been spent here. The refused attempt below must end at the same 2: an item taken in
    // advance has to come back.
    EXPECT_EQ(countOf(ItemId::WoodBoost), 2);

    // Ends the first boost by hand, since a building whose boost still runs could not be chosen
    // again. After the refusal the same sawmill must once more be the one on offer.
    city().getFunbuildById(sawmill).effectTime = 0;
    refuse("building.addOutPut", "item_no_use");
    boost();
    EXPECT_EQ(city().getCanBoostBuild(BuildingType::Wood), sawmill);
    EXPECT_EQ(countOf(ItemId::WoodBoost), 2);
}

TEST_F(BagTest, ARefusedPurchaseLeavesTheDialogReadyForAnotherTry) {
    refuse("item.buy", "item_not_sold");
    openFullView(StoreView::create(StoreType::Mall));
    tapText("Speed-up: 1 hour");
    for (int attempt = 1; attempt <= 2; ++attempt) {
        pass(0.4f);
        tapAndWait("Buy");
        // The question may come at one attempt and not at another, so it is confirmed just when it
        // is there. What counts is that each tap on Buy sends one request more, which it could not
        // do if the button stayed locked after a refusal.
        if (front<YesNoDialog>()) sayYes();
        EXPECT_EQ(sent.count("item.buy"), attempt);
    }
}

TEST_F(BagTest, AUsedItemTellsWhatItHasBrought) {
    constexpr std::pair<int, const char*> cases[] = {
        {200401, "Received 2,000 Wood"}, {200431, "Received 2,000 Food"}, {ItemId::Stamina, "Received 100 Stamina"}};
    for (auto [itemId, told] : cases) {
        // Emptied first, so that no upper limit can cut the gain. Two items are used together and
        // the message tells the sum: 2 × 1,000 wood, or 2 × 50 stamina.
        world().stamina = 0;
        ASSERT_TRUE(tools().useTool(itemId, 2)) << told;
        EXPECT_TRUE(passUntil([told] { return std::ranges::count(screen(), told) > 0; })) << told;
    }
}

TEST_F(BagTest, EachKindOfPriceTellsItsShortage) {
    struct Case {
        int kind;
        bool staysOpen;
        const char* told;
    };
    // A price can be in alliance points, in a resource or in another item, which is then named by
    // its id, as the shield is here. At INT_MAX none of them can be paid. With alliance points the
    // dialog stays open; in the other cases it makes way for the hint.
    for (auto [kind, staysOpen, told] : {Case{StoreBuyConfirmDialog::alliancePoints, true, "enough alliance points"},
                                         {shield, false, "Not enough: Shield: 8 hours."},
                                         {Resource::Wood, false, "Get more"},
                                         {Resource::Silver, false, "earned with taxes"},
                                         {Resource::Crystal, false, "Not enough: Shards"}}) {
        int bought = 0, closed = 0;
        auto* dialog = StoreBuyConfirmDialog::show({"ui_gold.png", "Thing"}, {kind, INT_MAX},
                                                   Callback::create(&tools(), [&](Object*) { ++bought; }), {});
        dialog->setCloseCallback(Callback::create(&tools(), [&](Object*) { ++closed; }));
        pass(0.4f);
        tapAndWait("Buy");
        EXPECT_THAT(screen(), Contains(HasSubstr(told)));
        EXPECT_EQ(closed, staysOpen ? 0 : 1) << kind;
        // Removes a dialog that stayed open. The close callback must have run exactly once by now,
        // whether the dialog went by itself or was taken away. It also has to be gone before the
        // round ends, as its callbacks hold references to the two counters.
        popups().removeAllPopupView();
        pass(0.3f);
        EXPECT_EQ(closed, 1);
        EXPECT_EQ(bought, 0);
    }
}

TEST_F(BagTest, APurchaseEndsOnlyItsOwnDialog) {
    // The callback is handed an object for each order. The Refs keep it, so that the answers can
    // be posted later and in a chosen order.
    std::vector<Ref<Object>> orders;
    auto buy = [&] {
        auto* onYes = Callback::create(&tools(), [&](Object* order) { orders.emplace_back(order); });
        auto* dialog = StoreBuyConfirmDialog::show({"ui_gold.png", "Thing"}, {Resource::Gold, 1}, onYes, {});
        pass(0.4f);
        tapText("Buy");
        return dialog;
    };
    buy();
    // The first dialog is closed while its order is still open, and a second purchase is begun.
    press(Key::Back);
    auto* second = buy();
    // The late answer to the first order reaches a screen on which the second dialog stands. It
    // must be told apart by its order object; the five seconds are time enough for a dialog that
    // believes it is finished to leave.
    post(News::bought, orders.at(0));
    pass(5);
    EXPECT_EQ(front(), second);
    post(News::bought, orders.at(1));
    pass(5);
    EXPECT_FALSE(front());
}

TEST_F(BagTest, APurchaseWhoseAnswerIsLostIsNotOfferedAgain) {
    open(StoreView::create(StoreType::Mall));
    auto before = ServerCity(server).gold();
    tapText("Resources");
    tapAndWait("10,000 wood");
    // The server takes the gold, but the client never hears of it. The dialog must not stay,
    // because a second tap on Buy would pay twice.
    loseAnswerTo(server, [] { tapText("Buy"); });
    EXPECT_LT(ServerCity(server).gold(), before);
    EXPECT_FALSE(front<StoreBuyConfirmDialog>());
}

TEST_F(BagTest, WhoLeavesAPurchaseBeforeItsAnswerGoesOnShopping) {
    open(StoreView::create(StoreType::Mall));
    // The first function makes the purchase, the second runs while its answer is still on the way.
    // In that time a tap beside the dialog does not close it, but the back key does, and the tabs
    // of the store must then work again.
    answerLate(
        server,
        [] {
            tapText("Resources");
            tapAndWait("10,000 wood");
            tapText("Buy");
        },
        [] {
            tap(Vec2{320, 100});  // beside the dialog
            pass(0.5f);
            EXPECT_TRUE(front<StoreBuyConfirmDialog>());
            press(Key::Back);
            pass(0.5f);
            tapText("Bag");
            EXPECT_TRUE(shown<StoreBagCell>());
        });
}

TEST_F(BagTest, ThePickerLimitsGiftsAndRemembersPacks) {
    openPopup(ToolNumSelectView::create(200401, ToolNumSelectView::Gift));
    tapText("Confirm");
    // The picker for gifts opens at the highest number it allows, so confirming at once chooses
    // 15.
    EXPECT_TRUE(posted.has(News::giftChosen, "[200401, 15]"));

    // The plus raises the number from 1 to 2. The second picker for the same pack must begin with
    // that 2, although it is a new view.
    openPopup(ToolNumSelectView::create(9001, ToolNumSelectView::GoldPack));
    tapPicture("icon_plus.png");
    tapText("Confirm");
    openPopup(ToolNumSelectView::create(9001, ToolNumSelectView::GoldPack));
    EXPECT_THAT(screen(), Contains("2"));
}

TEST_F(BagTest, ALookCanBeTakenOffUntilItIsOver) {
    auto wearBannersFor = [](int seconds) {
        constexpr int status = 510000;
        tools().m_customSkins[status] = {.addedChecksum = "checksum", .addedArt = "banners"};
        state().statusEndTime[status] = double(gameTime() + seconds);
        tools().checkMaincityCustom();
    };
    auto isOffered = [](const char* text) { return std::ranges::count(screen(), textFor(text)) > 0; };
    // The server accepts the removal but sends nothing back with it, so the client has to take the
    // look off from its own state.
    server.on("status.remove", [](const Dictionary&, Reply&) {});

    wearBannersFor(600);
    open(ItemStatusView::create());
    tapAndWait(textFor(Text::cityLook));
    tapAndWait(textFor(Text::useItem));
    sayYes();
    settle();
    ASSERT_TRUE(front<ItemStatusView>());
    EXPECT_FALSE(isOffered(Text::cityLook));

    // Five seconds of wear against seven that pass: the offer must leave the open view by itself,
    // without a tap. The same is then tried with the view that shows a single kind of status.
    wearBannersFor(5);
    open(ItemStatusView::create());
    EXPECT_TRUE(isOffered(Text::cityLook));
    pass(7);
    EXPECT_FALSE(isOffered(Text::cityLook));

    wearBannersFor(5);
    open(UseItemStatusView::create(StatusKind::CitySkin, "", ""));
    EXPECT_TRUE(isOffered(Text::usualCityLook));
    pass(7);
    EXPECT_FALSE(isOffered(Text::usualCityLook));
}

TEST_F(BagTest, WhatIsNotHeldIsBoughtAndUsed) {
    constexpr int longFog = 200632;
    auto gold = player().gold;
    openFullView(UseItemStatusView::create(StatusKind::Fog, "Fog", ""));
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("Time left"))));
    tapText("Buy and use");
    sayYes();
    // The purchase and the use are one step, so the status runs at once, 500 gold are gone and
    // none of the item is left in the bag.
    EXPECT_THAT(screen(), Contains(HasSubstr("Time left")));
    EXPECT_EQ(player().gold, gold - 500);
    EXPECT_EQ(countOf(longFog), 0);
}

TEST_F(BagTest, AChestGivesAllOnceAndOverwritesNothingLater) {
    constexpr int minuteItem = 200201;
    // A reference, not a copy: it shows the present amount, and adding to it further down changes
    // the game's state.
    auto& wood = state().resourceInfo.wood;
    int had = countOf(minuteItem);
    // Bars part the entries. The item 200201 comes twice, with 2 and with 3, and has to be shown
    // once as +5.
    auto* found = grant(server, *rewardsOf("7,200201,2|0,0,1234567|7,200201,3"));
    openAsPopup(ChestUseView::create(recordOf({{"itemEffectObj", recordOf({{"reward", found}})}})));
    EXPECT_THAT(screen(), Contains("+1,234,567"));
    EXPECT_THAT(screen(), Contains(toolOf(minuteItem).getName()).Times(1));
    EXPECT_THAT(screen(), Contains("+5"));
    // Wood comes in while the chest is still on the screen. Closing the view must not write back
    // an amount from before, so the total including these 100 has to stay.
    auto delivered = wood += 100;
    tap(Vec2{320, 150});
    settle();
    EXPECT_EQ(countOf(minuteItem), had + 5);
    EXPECT_EQ(wood, delivered);
    EXPECT_EQ(posted.count(News::trialChanged), 1);
    // A chest without any content still has to give a view and not fail.
    EXPECT_NE(ChestUseView::create(Dictionary::create()), nullptr);
}

TEST_F(BagTest, PiecesAreComposedWhileTheyLast) {
    openPopup(ComposeView::create(200511));
    tapAndWait(textFor(Text::combineItems));
    pass(1);
    // Ten pieces make one item. The first tap uses up ten and leaves 2, so the second is answered
    // on the spot and no request goes out for it.
    EXPECT_THAT(screen(), Contains("2/10"));
    tapAndWait(textFor(Text::combineItems));
    EXPECT_THAT(screen(), Contains(textFor(Text::notEnoughPieces)));
    EXPECT_EQ(sent.count("item.compose"), 1);
}

TEST(ItemTermsTest, PiecesAreAllNeededOrAlternatives) {
    ToolInfo piece;
    piece.itemId = 8;
    // Joins the answer into one text, each entry as its count, an x and the id. Bars mean that all
    // pieces are needed; semicolons mean alternatives, of which the piece's own counts. Piece 8
    // thus needs 3 of itself from "7;8", and nothing comes back from "7;9", where it is not named.
    auto needed = [&](const char* ids, const char* counts) {
        piece.para2 = ids;
        piece.para3 = counts;
        std::string text;
        for (auto [id, count] : piecesNeededWith(piece)) text += fmt::format("{}x{} ", count, id);
        return text;
    };
    EXPECT_EQ(needed("7|8", "2|3"), "2x7 3x8 ");
    EXPECT_EQ(needed("7;8", "2;3"), "3x8 ");
    EXPECT_EQ(needed("7;9", "2;3"), "");
}

TEST_F(BagTest, APackIsBoughtAtItsPriceAlsoAfterGoldWasShort) {
    constexpr int material = 200663;
    int had = countOf(material);
    // Takes the gold away and keeps the amount in one step, so that it can be given back for the
    // second attempt.
    auto gold = std::exchange(player().gold, 0);
    openFullView(BatchBuyItemView::create(material, 40));
    tapAndWait("720");
    EXPECT_EQ(sent.count("item.buy"), 0);
    // Takes away the dialog that told of the shortage; the pack view below it is the one that must
    // still sell at 720.
    popups().removeLastPopupView();
    player().gold = gold;
    tapAndWait("720");
    EXPECT_EQ(player().gold, gold - 720);
    // The pack brings ten, so with 3 held before, the line has to read 13 of the 40 needed.
    EXPECT_THAT(screen(), Contains(textFor(Text::itemOwnedAndNeeded, toolOf(material).getName(), CC_ITOA(had + 10), "40")));
}

}  // namespace
