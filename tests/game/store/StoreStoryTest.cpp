/*
 * Plays through the store as a player would: taps go to texts and pictures on the screen, the
 * payment is decided by stores.outcome, and the practice server answers the game's requests. The
 * tests then compare what is shown with the player's gold, his items and the requests that were
 * sent. Many of them change a pack directly in the game's state first, to bring about an ended,
 * already bought or giftable offer. The last part does the same for an offer whose layout is
 * downloaded and drawn by a script.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteFrame.h"
#include "engine/system/Json.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/LocalController.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/lord/skills/LevelupGift.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/purchase/OrderCache.h"
#include "game/scripts/LuaController.h"
#include "game/store/gold/GoldExchangeMoreListView.h"
#include "game/store/gold/GoldExchangeView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/GoldPacks.h"
#include "game/store/offers/RepayView.h"
#include "game/store/RechargeACTVCell.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/java/Stores.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/ui/Finding.h"

using testing::Contains;
using testing::Not;

namespace {

// The helpers are protected because TEST_F derives a class from the fixture for each test, and the
// test bodies run inside it.
class StoreStory : public Story {
protected:
    /// Items of which the builder's offer brings three.
    static int vipHours() { return countOf(200370); }

    /// The builder's offer comes first in the store.
    static void buyFirstOffer() {
        tapText("Offers");
        // The button is found by its price, so the Offers page has to be open by now.
        tapText(GoldPacks::priceOf(*GoldPacks::find("9020")));
        // Leaves time for the payment, the request to the server and its answer.
        pass(2);
    }
};

}  // namespace

TEST_F(StoreStory, APackBringsItsGoldAndItsItemsAndLeavesTheStore) {
    auto before = player().gold;
    int held = vipHours();
    buyFirstOffer();
    EXPECT_THAT(screen(), Contains("Congratulations!"));
    EXPECT_EQ(player().gold, before + 1500);
    EXPECT_EQ(vipHours(), held + 3);
}

TEST_F(StoreStory, AfterAGiftTheNextFriendCanBeChosenUnlessTheBuyerIsBusy) {
    // Two rounds: with Osmund the buyer just waits, with Osric he begins a letter before the
    // answer has come.
    for (auto [friendName, writes] : {std::pair("Osmund", false), {"Osric", true}}) {
        scripts().toSelectUser("9020", true, 1);  // as scripts do
        settle();
        tapAndWait(friendName);
        // The answer is held back so that half a second after the confirmation it is still on its
        // way, and the letter can be opened in between.
        server.delay = 2;
        tapText(textFor(Text::confirm));
        pass(0.5f);
        if (writes) forgetAllAndOpen<MailWritePopUpView>("Osmund", "");
        server.delay = 0;
        hurry(6);
        // The list of friends returns for the next gift unless that would cover the letter being
        // written.
        EXPECT_EQ(front<AllianceInviteView>() != nullptr, !writes);
        EXPECT_EQ(front<MailWritePopUpView>() != nullptr, writes);
        EXPECT_THAT(screen(), Not(Contains(GoldPacks::priceOf(*GoldPacks::find("9020"))))) << "an offer covers it";
        popups().removeAllPopupView();
        pass(1);
    }
}

TEST_F(StoreStory, WhoBacksOutOfAGiftOrItsPaymentIsBackWhereHeWas) {
    GoldPacks::find("9020")->sendMail = true;
    // Sets its conditions afresh on each call: the pack is made most urgent, and the daily
    // greeting is made due again behind the offer.
    auto greetWithOffer = [] {
        GoldPacks::find("9020")->popup = 1000;
        port().signedToday = 0;
        state().showPortOnEnter = true;  // the next greeting
        openPopup(RechargeACTVCell::create(RechargeACTVCell::Greeting));
    };
    // The three ways to reach the same offer: the store's page, the pack's own popup and the
    // greeting.
    const std::function<void()> ways[] = {[] { tapText("Offers"); }, [] { openPopup(GoldExchangeMoreListView::create(9020)); },
                                          greetWithOffer};
    for (auto& openOffer : ways) {
        openOffer();
        settle();
        // Kept to compare addresses later: the player must return to this very view and not to a
        // new one like it.
        auto* offer = front();
        tapPicture("icon_op_mail.png");
        settle();
        ASSERT_TRUE(front<AllianceInviteView>());
        front()->goBack();
        settle();
        EXPECT_EQ(front(), offer);

        tapPicture("icon_op_mail.png");
        settle();
        tapAndWait("Osmund");
        EXPECT_THAT(screen(), Contains(testing::HasSubstr(GoldPacks::priceOf(*GoldPacks::find("9020")))));
        // The first retreat was from the list of friends. This one is from the payment, after a
        // friend has been chosen and confirmed.
        stores.outcome = Stores::Outcome::IsCancelled;
        tapAndWait(textFor(Text::confirm));
        hurry(3);
        EXPECT_EQ(front(), offer);
        popups().removeAllPopupView();
        pass(1);
    }
}

TEST_F(StoreStory, TheNextGreetingComesAlsoWhenAllClosesWhileAFriendIsChosen) {
    auto* pack = GoldPacks::find("9020");
    pack->sendMail = true;
    pack->popup = 1000;
    port().signedToday = 0;
    state().showPortOnEnter = true;
    openPopup(RechargeACTVCell::create(RechargeACTVCell::Greeting));
    settle();
    tapPicture("icon_op_mail.png");
    settle();
    ASSERT_TRUE(front<AllianceInviteView>());
    EXPECT_TRUE(state().showPortOnEnter) << "he may come back to the offer";
    // Takes away the offer together with the list of friends, so there is nothing left to come
    // back to and the greeting that was waiting must open.
    popups().removeAllPopupView();
    settle();
    EXPECT_TRUE(front<PortActView>());
}

TEST_F(StoreStory, APackIsOfferedForFriendsWhileItCanBeGiven) {
    auto* pack = GoldPacks::find("9020");
    pack->sendMail = true;
    tapText("Offers");
    // Looks for sprites that use the same frame object as the cache returns for the letter, so the
    // frame is fetched once and compared by pointer.
    auto isForFriends = [letter = engine::FrameCache::shared().getFrame("icon_op_mail.png")] {
        return std::ranges::count(allShown<engine::Sprite>(), letter, &engine::Sprite::getFrame) > 0;
    };
    ASSERT_TRUE(isForFriends());
    // Either value alone is enough to stop the pack from being given: the image "close" or the
    // type "6". Each is tried by itself and then put back.
    for (auto [field, other] : {std::pair(&pack->popup_image, "close"), {&pack->type, "6"}}) {
        auto before = std::exchange(*field, other);
        // The page stays open and has to notice the change by itself; a little over a second is
        // allowed for it.
        pass(1.1f);
        EXPECT_FALSE(isForFriends()) << other;
        *field = before;
        pass(1.1f);
        EXPECT_TRUE(isForFriends());
    }
}

TEST_F(StoreStory, AGiftWhoseTimeRunsOutWhileAFriendIsChosenIsNotReplacedByAnOffer) {
    scripts().toSelectUser("9020", true, 1);
    settle();
    tapAndWait("Osmund");
    // The pack's time is up from this moment, after the friend was chosen but before the gift is
    // confirmed. The refusal must leave the list of friends in place and start no sale.
    GoldPacks::find("9020")->end = gameTime();
    tapAndWait(textFor(Text::confirm));
    EXPECT_THAT(screen(), Contains(textFor(Text::paymentNotPossible)));
    EXPECT_TRUE(front<AllianceInviteView>());
    EXPECT_TRUE(stores.sold.empty());
}

TEST_F(StoreStory, TheFirstPurchaseNamesAllThatItHasBrought) {
    player().payTotal = 0;
    // The server keeps its own total, so both must be zero for this to be a first purchase on
    // either side.
    server.player()->dictionary("user")->set("payTotal", 0);
    auto gold = player().gold, wood = state().resourceInfo.wood;
    int held = countOf(200201);
    open(NewGoldChangeView::create(NewGoldChangeView::Gold));
    tapText(GoldPacks::priceOf(*GoldPacks::find("9001")));
    settle();
    EXPECT_EQ(player().gold, gold + 1000);
    EXPECT_EQ(state().resourceInfo.wood, wood + 20'000);
    EXPECT_EQ(countOf(200201), held + 5);
    // The amounts appear as texts with separators: 1000 gold, 20,000 wood and 5 of item 200201.
    for (auto* brought : {"1,000", "20,000", "5"}) EXPECT_THAT(screen(), Contains(brought));
    tapAndWait(textFor(Text::confirm));
    EXPECT_FALSE(front()) << "the store has closed";
}

TEST_F(StoreStory, AMonthCardIsSoldOnlyWhileItBringsFurtherDays) {
    constexpr auto other = "9011";  // the first one runs
    // With one card running and no other known, there is nothing to sell and no view is made.
    EXPECT_FALSE(RechargeACTVCell::createMonthCard(RechargeACTVCell::Greeting));
    state().goldExchangeList[other] = engine::make<GoldExchangeItem>(
        json(R"({"id": "9011", "type": "5", "popup": 1, "dollar": "9.99", "product_id": "second_card"})"));
    // The reference is to the entry in the state's list, so the later buyCard changes what the
    // game itself looks at.
    auto& card = state().monthCardList[other] = engine::make<MonthCardInfo>(json(R"({"itemId": "9011", "count": 30})"));
    events().showEnterViewByType("month_pop");
    settle();
    auto buy = textFor(Text::buyForPrice, GoldPacks::priceOf(*GoldPacks::find(other)));
    ASSERT_THAT(screen(), Contains(buy));

    // The popup was built while the card could still be bought, so its button remains. The check
    // must therefore be made again at the tap, before "pay.action" is sent.
    card->buyCard();  // a purchase from before this log-in is confirmed only now
    tapText(buy);
    settle();
    EXPECT_THAT(screen(), Contains(textFor(Text::paymentNotPossible)));
    EXPECT_EQ(sent.count("pay.action"), 0);
}

TEST_F(StoreStory, OfOffersThatAreEquallyUrgentTheNewestStandsFirst) {
    // Both packs get the same popup value of 2, so urgency can't decide between them. The distinct
    // prices serve to recognise them on the screen.
    auto offer = [&](const char* id, const char* dollar) {
        auto& pack = state().goldExchangeList[id];
        pack = engine::make<GoldExchangeItem>(recordOf({{"id", id}, {"type", "2"}, {"popup", 2}, {"dollar", dollar}}));
        pack->end = gameTime() + 3600;
        return GoldPacks::priceOf(*pack);
    };
    auto older = offer("9026", "5.55"), newer = offer("9027", "6.66");
    openAsPopup(GoldExchangeView::create());
    auto texts = screen();
    EXPECT_LT(std::ranges::find(texts, newer), std::ranges::find(texts, older));
}

TEST_F(StoreStory, TheTreasuryThatIsOpenOverMidnightShowsTheNewDaysOffers) {
    tapText("Offers");
    // Goes to two seconds after the end of the builder's offer while the page stays open.
    skip(int(GoldPacks::find("9020")->end - gameTime()) + 2);  // at a midnight all have ended
    settle();
    tapAll({"Buy gold", "Offers"});
    // The packs are looked up anew, since the names to expect are those of the new day.
    for (auto* offer : {"9020", "9030"}) EXPECT_THAT(screen(), Contains(textFor(GoldPacks::find(offer)->name)));
}

TEST_F(StoreStory, AnOfferWhoseDayIsOverIsNotSoldBeforeTheServerHasToldOfTheNext) {
    tapText("Offers");
    auto* offer = GoldPacks::find("9020");
    offer->end = gameTime() + 1;
    // The game will ask for the next offers but gets no answer, so the old one stays on the screen
    // with its time over.
    auto line = PoorLine::unanswered(server, "exchange.info");
    pass(2.5f);
    // One request within these 2.5 seconds shows that the game noticed the end and doesn't repeat
    // its question at once.
    EXPECT_EQ(sent.count("exchange.info"), 1);
    tapText(GoldPacks::priceOf(*offer));
    pass(1);
    EXPECT_EQ(stores.openOrders.size(), 0u);
    EXPECT_EQ(sent.count("pay"), 0);

    line.heal();
    // Once the list has arrived, the same tap sells again. The pack is looked up afresh here, not
    // taken from the pointer obtained before.
    deliver(new GoldExchangeInfoCommand);
    pass(1);
    tapText(GoldPacks::priceOf(*GoldPacks::find("9020")));
    pass(2);
    EXPECT_EQ(sent.count("pay"), 1);
}

TEST_F(StoreStory, APackPromisesOnlyWhatTheAppKnows) {
    // Entries are parted by "|" and hold an id and a count. The first id is unknown to the app, so
    // one gift of the two remains.
    GoldExchangeItem pack(engine::parseJsonDictionary(R"({"item": "98765432;1|200370;3"})"));
    auto gifts = GoldPacks::giftsOf(pack);
    ASSERT_EQ(gifts.size(), 1);
    EXPECT_EQ(gifts.front().id, 200370);
}

TEST_F(StoreStory, AnOfferStandsInForAPackThatBringsNoMoreGoldUntilItEnds) {
    constexpr auto plainBonus = "+6,500", offersBonus = "+1,000";
    auto *plain = GoldPacks::find("9004"), *offer = GoldPacks::find("9025");
    // As long as the plain pack is unbought it brings 6,500 extra, more than the offer's 1,000,
    // and keeps its place. Once bought it has no such bonus, and the offer takes the place.
    for (bool isFirstPurchase : {true, false}) {
        plain->bought = !isFirstPurchase;
        open(NewGoldChangeView::create(NewGoldChangeView::Gold));
        shown<ListView>()->scrollToEnd();
        EXPECT_EQ(std::ranges::count(screen(), offersBonus), int(!isFirstPurchase));
        EXPECT_EQ(std::ranges::count(screen(), plainBonus), int(isFirstPurchase));
        EXPECT_EQ(std::ranges::count(screen(), GoldPacks::priceOf(*plain)), 1) << "none beside a pack that brings more";
    }
    // Ends the offer while the list is open. The plain pack must return within about a second,
    // although it is still marked as bought.
    offer->end = gameTime();
    pass(1.1f);
    EXPECT_THAT(screen(), Not(Contains(offersBonus)));
    EXPECT_THAT(screen(), Contains(GoldPacks::priceOf(*plain)));
}

TEST_F(StoreStory, AnOffersRowAndItsPagePromiseTheSameGold) {
    // Takes away the pack's extra gold for a first purchase. The same figure must then be found in
    // the gold list and on the Offers page.
    GoldPacks::find("9002")->bought = true;
    open(NewGoldChangeView::create(NewGoldChangeView::Gold));
    EXPECT_THAT(screen(), Contains("1,500"));
    tapAndWait("Offers");
    EXPECT_THAT(screen(), Contains("1,500"));
}

TEST_F(StoreStory, APurchaseThatIsCancelledOrFailsChangesNothing) {
    auto before = player().gold;
    for (auto outcome : {Stores::Outcome::IsCancelled, Stores::Outcome::Fails}) {
        stores.outcome = outcome;
        buyFirstOffer();
        EXPECT_EQ(player().gold, before);
        EXPECT_FALSE(GoldPacks::find("9020")->bought);
        // Clears the screen so that the second outcome starts from the same place as the first.
        popups().removeAllPopupView();
        pass(1);
    }
}

TEST_F(StoreStory, APurchaseThatTheServerRefusesChangesNothing) {
    auto before = player().gold;
    int held = vipHours();
    refuse("pay", "E000000");
    buyFirstOffer();
    // Makes sure that the request did go out, so that the unchanged gold is due to the refusal and
    // not to a purchase that never began.
    EXPECT_EQ(sent.count("pay"), 1);
    EXPECT_EQ(player().gold, before);
    EXPECT_EQ(vipHours(), held);
    EXPECT_FALSE(GoldPacks::find("9020")->bought);
}

TEST_F(StoreStory, APurchaseThatDoesNotArriveIsExplained) {
    // Pairs an answer to "pay" with the text that explains it. An error code that names a text is
    // shown as that text; codes like "E000000" or "7" and the status 7 fall back to "not confirmed
    // yet", while 1 and 2 have explanations of their own.
    static constexpr struct {
        const char *verdict, *explanation;
    } cases[] = {{R"({"errorCode": "refusal_not_yet"})", "refusal_not_yet"},
                 {R"({"errorCode": "E000000"})", Text::purchaseNotConfirmedYet},
                 {R"({"errorCode": "7"})", Text::purchaseNotConfirmedYet},
                 {R"({"status": 7})", Text::purchaseNotConfirmedYet},
                 {R"({"status": 1})", Text::purchaseNotConfirmed},
                 {R"({"status": 2})", Text::purchaseNotKnown}};
    for (auto& [verdict, explanation] : cases) {
        server.on("pay", [=](auto& request, Reply& reply) {
            reply.params = engine::parseJsonDictionary(verdict);
            // The order's id differs with each purchase, so it is copied from the request and
            // can't be part of the prepared verdict.
            reply.set("orderId", request.text("orderId"));
        });
        buyFirstOffer();
        EXPECT_THAT(screen(), Contains(textFor(explanation))) << verdict;
        // An order left open would keep the pack from being sold in the next round.
        for (auto& order : OrderCache::orders()) OrderCache::finish(order.orderId);
        popups().removeAllPopupView();
        pass(2);
    }
}

TEST_F(StoreStory, APackIsNotSoldAgainWhileItsPaymentIsUnconfirmed) {
    auto line = PoorLine::unanswered(server, "pay");
    buyFirstOffer();
    // Waits until the waiting screen has given way, so that the second tap can reach the button.
    hurry(WaitInterface::longestOverScreen);
    tapText(GoldPacks::priceOf(*GoldPacks::find("9020")));
    pass(0.2f);
    EXPECT_THAT(screen(), Contains(textFor(Text::purchaseNotConfirmedYet)));
    EXPECT_EQ(stores.openOrders.size(), 1u);

    line.heal();
    auto before = player().gold;
    // Nothing is tapped from here on: with the line restored, the game must ask about the open
    // order again by itself. The gold rises by 1500 once, for the one order.
    skip(61);
    hurry(12);
    EXPECT_EQ(player().gold, before + 1500);
    EXPECT_THAT(screen(), Contains("Congratulations!"));
}

TEST_F(StoreStory, ThePayBackShowsItsLowestStepToo) {
    open(RepayView::create());
    EXPECT_THAT(screen(), Contains("At 500 points"));
    // No points have been earned yet, so the distance to the lowest step is the whole 500.
    EXPECT_THAT(screen(), Contains(testing::StartsWith("Points to the next rewards: 500")));
}

TEST_F(StoreStory, AnOfferWhosePurchaseWasToldToNobodyLeavesTheStore) {
    // The purchase is made, but its answer never reaches the game. The offer must disappear all
    // the same.
    loseAnswerTo(server, buyFirstOffer);
    EXPECT_THAT(screen(), testing::Not(Contains("The builder's offer")));
}

TEST_F(StoreStory, AnOfferThatChangesWhileItIsLookedAtIsShownAsItIsSold) {
    tapText("Offers");
    EXPECT_THAT(screen(), Contains("1,500"));
    // The server sends the changed pack unasked while the page is open. The figure must go from
    // 1,500 to 1,700 without the player leaving the page.
    deliverPush("exchange.new",
                R"({"exchange": [{"id": "9020", "type": "3", "gold_doller": "1700", "dollar": "12.99", "position": 1,
        "name": "gold_pack_builder", "order": 1, "end": 4102444800000}]})");
    pass(1);
    EXPECT_THAT(screen(), Contains("1,700"));
}

TEST_F(StoreStory, AMonthCardPaysOnceADay) {
    auto before = player().gold;
    tapText("Card");
    tapText("Claim");
    hurry(5);
    EXPECT_THAT(screen(), Contains("Claimed"));

    popups().removeAllPopupView();
    skip(86400);
    // A new day brings its greetings, which would lie over the store's entrance.
    dismissGreetings();
    tapText("Card");
    tapText("Claim");
    // Two claims have brought 200, so a day is worth 100.
    EXPECT_EQ(player().gold, before + 200);

    popups().removeAllPopupView();
    answerWith("exchange.info", R"({"exchange": [{"id": "9001", "dollar": "1"}]})");  // the card is no longer sold
    // On the third day the card is missing from the list of packs, yet its remaining days must
    // still be paid, which makes 300.
    skip(86400);
    dismissGreetings();
    tapText("Card");
    tapText("Claim");
    EXPECT_EQ(player().gold, before + 300);
}

TEST_F(StoreStory, PacksThatNeverCameAreAskedForAlsoOnNewYearsDay) {
    // A date 365 days back mostly falls on the same day of the year, so a comparison that left out
    // the year would take the list for today's.
    state().goldExchangeDataTime = gameTime() - 365 * 86400;
    sent.clear();
    GoldPacks::fetchIfOld();
    pass(1);
    // The first call has renewed the time of the list, so this one must send nothing and the count
    // stays at 1.
    GoldPacks::fetchIfOld();
    pass(1);
    EXPECT_EQ(sent.count("exchange.info"), 1);
}

TEST_F(StoreStory, TheLevelGiftsAreTakenInTheirOrder) {
    constexpr int taken = 11;
    // Sets the game and the server to the same level in one step. If they differed, the server
    // would not agree on which gift comes next.
    lordRecordOf(server).set("levelUp", state().lordInfo.levelUp = taken);
    open(LevelupGift::create());
    // Each claim moves the level on by one, from 11 to 12 and then to 13.
    for (int count : {1, 2}) {
        tapAndWait("Claim");
        EXPECT_EQ(state().lordInfo.levelUp, taken + count);
    }
}

TEST_F(StoreStory, ALevelGiftWhoseAnswerWasLostIsShownAsTaken) {
    open(LevelupGift::create());
    loseAnswerTo(server, [] { tapText("Claim"); });
    EXPECT_THAT(screen(), Contains("Claimed"));
}

TEST_F(StoreStory, TheFirstPurchaseShowsItsEquipmentFirstAndThenTheRestById) {
    auto& rewards = state().firstPayInfo.firstPayReward;
    // An entry holds a type, an id and a count. The two of type 14 are the equipment and come
    // first although their ids are the highest; sorting by id alone would begin with 0.
    rewards = rewardsOf("7,200202,2|0,0,500|14,1001012,1|7,200201,3|14,1000005,1");
    std::vector<int> ids;
    for (auto& gift : GoldPacks::firstPurchaseGifts()) ids.push_back(gift.id);
    EXPECT_THAT(ids, testing::ElementsAre(1000005, 1001012, 0, 200201, 200202));
}

namespace {

/// The best offer has a layout of its own, which a script draws.
struct ScriptedOffer : Story {
    // The story starts without a player, because the scripts and the layout have to be on offer
    // before the log-in.
    ScriptedOffer() : Story(nobody) {
        auto& downloads = downloadsOf(*this);
        downloads.offerScripts("1.1.0", Downloads::scriptFiles());
        auto checksum = downloads.offerGoldLayout("harvest", Downloads::goldLayoutFiles("harvest"));
        logIn();
        dismissGreetings();
        // Keeps the greetings of the log-in from opening over the offer or staying behind when it
        // closes.
        state().showPortOnEnter = state().showTreasureOnEnter = false;
        auto* pack = GoldPacks::find("9020");
        pack->popup_image = "harvest";
        // The checksum must be the one of the layout on offer, as the script check below is given
        // the same value.
        pack->md5 = checksum;
        pack->popup = 1000;
        // There are two things to fetch, the scripts and the layout. The check is made twice, and
        // the downloads are finished after each.
        for (int download = 0; download < 2; ++download) {
            scripts().checkLuaValid("harvest", checksum, pack->type);
            finishDownloads();
        }
    }
};

TEST_F(ScriptedOffer, ShowsAllThatItSellsAsLongAsItIsOnSale) {
    auto* pack = GoldPacks::find("9020");
    pack->end = gameTime() + 5;
    openAsPopup(RechargeACTVCell::create(RechargeACTVCell::Script));
    // AllOf inside Contains asks for a single text with all three parts, so the gifts have to
    // stand together in one label, a line for each.
    EXPECT_THAT(screen(), Contains(testing::AllOf(testing::HasSubstr("1 × "), testing::HasSubstr("\n50,000 Wood\n"),
                                                  testing::HasSubstr("\n3 × VIP time: 1 hour\n"))));
    EXPECT_THAT(screen(), Contains(testing::StartsWith("00:00:0")));
    // One second more than the offer had left; it must close without a tap.
    pass(6);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(ScriptedOffer, ClosesByItsCrossAndBesideIt) {
    auto below = [] { tap({320, 150}); };
    // Two ways to close: the cross, and a tap at a height of 150, which lies outside the offer.
    for (std::function<void()> close : {std::function<void()>([] { tapPicture("red_no.png"); }), {below}}) {
        openAsPopup(RechargeACTVCell::create(RechargeACTVCell::Script));
        ASSERT_THAT(screen(), Contains("1,500 gold"));
        // This point lies on the offer itself. That the view stays open shows that the next tap
        // closes it because of where it falls.
        tap({320, 568});
        ASSERT_TRUE(isAnyViewOpen()) << "a tap on the offer is no wish to close it";
        close();
        pass(0.5f);
        EXPECT_FALSE(isAnyViewOpen());
    }
}

}  // namespace
