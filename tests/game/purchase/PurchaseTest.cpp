/*
 * Drives purchases through the pay controller, either by way of a simulated store or by handing
 * over a receipt directly, and then compares the gold, the requests sent, the events posted and
 * the orders left in the cache. Many tests restart the app midway as another lord, to see that an
 * order stays with whoever set out to pay. What is set on the store, the line or the server holds
 * for the calls that follow, so the order of those lines matters. ServerTime::lead is static and
 * outlives a test, which is why the tests that change it end by setting it to zero.
 */
#include "engine/base/Log.h"
#include "engine/system/Clock.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/EarlierRecords.h"
#include "game/base/LocalController.h"
#include "game/items/ToolController.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/purchase/News.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/PayController.h"
#include "game/purchase/PaymentExports.h"
#include "game/scripts/LuaController.h"
#include "game/store/gold/FreeListView.h"
#include "game/store/gold/GoldExchangeView.h"
#include "game/store/News.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/java/CallRecorder.h"
#include "host/java/Machine.h"
#include "host/server/Delivery.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Restart.h"
#include "tests/game/purchase/Shopping.h"

using namespace engine;
using java::callNative;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

using PurchaseTest = Shopping;

constexpr int vipHour = 200370;  // an item that packs bring

TEST_F(PurchaseTest, APackIsBoughtFromTheRequestToItsGold) {
    auto before = player().gold;
    auto& items = toolOf(vipHour);
    int itemsBefore = items.getCNT();
    buy(handful);
    EXPECT_TRUE(sent.has("pay.action", R"({"exchangeId": "9001"})"));
    EXPECT_TRUE(sent.has("pay", R"({"itemId": "gold_1", "productId": "gold_1"})"));
    EXPECT_EQ(player().gold, before + 1000) << "twice the gold, the first time";
    EXPECT_EQ(items.getCNT(), itemsBefore + 1);
    EXPECT_TRUE(posted.has(News::packBought, R"("9001")"));
    EXPECT_THAT(stores.openOrders, IsEmpty());
    EXPECT_FALSE(state().isPaying) << "this store has not left the game";

    buy(handful);
    // The first purchase brought 500 doubled to 1000, and the second brings the plain 500, which
    // makes 1500 in all.
    EXPECT_EQ(player().gold, before + 1500);
    EXPECT_EQ(sent.count("pay.action"), 2);
}

TEST_F(PurchaseTest, ALatePackClosesTheStoreButNoLetter) {
    enterScene(SceneController::City);
    for (bool writes : {false, true}) {
        openFullView(GoldExchangeView::create());
        // The delay covers the purchase alone. It is back at zero before time runs on, which
        // leaves a gap between payment and reply in which the letter can be opened.
        server.delay = 2;
        buy(handful);
        if (writes) openFullView(MailWritePopUpView::create("Osmund", ""));
        server.delay = 0;
        hurry(4);
        EXPECT_TRUE(front<FreeListView>());
        // Taking away the list of what was received uncovers what lies beneath it: the letter in
        // the second round, and the store in neither.
        popups().removeLastPopupView();
        EXPECT_EQ(front<MailWritePopUpView>() != nullptr, writes);
        EXPECT_EQ(front<GoldExchangeView>(), nullptr) << "the store still offers what is sold";
        popups().removeAllPopupView();
    }
}

TEST_F(PurchaseTest, APackOfWhichTheServerTellsTwiceIsUnpackedOnce) {
    enterScene(SceneController::City);
    hurry(2);
    // Whatever the log-in has opened is cleared away, so that the single popup counted below can
    // come from the purchase alone.
    popups().removeAllPopupView();
    // Takes the place of the usual delivery and hands over push.pay twice, everything else once.
    // Unpacking both would add 6 items instead of 3 and could open a second popup.
    server.carrier = [](auto& name, Dictionary* params, bool) {
        for (int times = name == "push.pay" ? 2 : 1; times > 0; --times) ::deliver(name, params);
    };
    int before = countOf(vipHour);
    buy(offer);
    hurry(1);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_EQ(countOf(vipHour), before + 3);
}

TEST_F(PurchaseTest, EveryStoresReceiptIsVerifiedAndNeverLogged) {
    // Static, so that the listener can reach it without capturing anything.
    static std::string log;
    setLogLevel(LogLevel::Debug);
    setLogListener([](LogLevel, std::string_view line) { log += line; });
    testing::internal::CaptureStderr();
    std::vector<std::string> receipts;
    for (auto [channel, command, receiptKey] : {std::tuple("tstore", "pay.tstore", "signdata"),
                                                {"nstore", "pay.android", "nonce"},
                                                {"amazon", "pay.amazon", "amazonUserId"},
                                                {"cafebazaar", "pay.android", "purchaseToken"},
                                                {"tencent", "pay.android", "openid"},
                                                {"market_global", "pay", "purchaseToken"}}) {
        publishOn(channel);
        auto before = player().gold;
        GlobalData::isGoogle() ? buy(monthCard) : buyAtChannel(monthCard);
        EXPECT_EQ(player().gold, before + 300) << channel;
        EXPECT_EQ(payments().getPayState(), PayController::Idle) << channel;
        EXPECT_THAT(OrderCache::orders(), IsEmpty()) << channel;
        EXPECT_THAT(stores.openOrders, IsEmpty()) << channel;
        // The receipts are taken from the requests as they were sent, so the check below looks for
        // the very text that the server was given.
        if (auto* request = dynamic_cast<Dictionary*>(sent.last(command))) receipts.push_back(request->text(receiptKey));
    }
    testing::internal::GetCapturedStderr();
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    // Shows that the listener did hear of the payments; with an empty log the search for receipts
    // below would prove nothing.
    EXPECT_THAT(log, HasSubstr("payment nstore callback success!"));
    for (auto& receipt : receipts) EXPECT_THAT(log, Not(HasSubstr(receipt)));
}

TEST_F(PurchaseTest, TheWebPortalsGoldIsPushed) {
    auto before = player().gold;
    payments().payTelvo(offer, "9.99", "1500", rowena, "card");
    EXPECT_TRUE(stores.isWebPageOpen);
    // No receipt passes through the game here. The server's push both credits the 1500 and closes
    // the page.
    pass(0.2f);
    EXPECT_EQ(player().gold, before + 1500);
    EXPECT_FALSE(stores.isWebPageOpen);
}

TEST_F(PurchaseTest, WhatIsNotPaidBringsNothing) {
    using enum Stores::Outcome;
    publishOn("market_global");
    // The store that hangs has to come last. It leaves the controller at Started, and that state
    // is what turns away the purchase after the loop, although the store would let it succeed by
    // then.
    for (auto [outcome, failures, payState] :
         {std::tuple(IsCancelled, 0, PayController::Idle), {Fails, 1, PayController::Idle}, {Hangs, 1, PayController::Started}}) {
        stores.outcome = outcome;
        payments().callPaymentToFriend(pack(offer), newcomer);
        pass(0.2f);
        EXPECT_EQ(posted.count(News::paymentFailed), failures);
        EXPECT_EQ(payments().getPayState(), payState);
        EXPECT_EQ(state().isPaying, payState != PayController::Idle);
    }
    stores.outcome = Succeeds;
    payments().callPaymentToFriend(pack(offer), newcomer);
    pass(0.2f);
    EXPECT_EQ(sent.count("pay"), 0) << "the one that hangs is still under way";
}

TEST_F(PurchaseTest, AStoreThatDoesNotOpenBlocksNoLaterPurchase) {
    // Puts a method that throws in place of the one that opens the store. The controller has to
    // catch this and return to Idle, because a state left at Started would turn away the next
    // purchase.
    java::Class payment("org/jor/Qo/Payment");
    payment.method("callBuyGold",
                   [](std::string, std::string, std::string) { throw java::Exception("java/lang/Error", "no billing"); });
    payments().payGoogle("gold_1");
    EXPECT_EQ(payments().getPayState(), PayController::Idle);
    EXPECT_FALSE(state().isPaying);
}

TEST_F(PurchaseTest, AForgedReceiptIsDropped) {
    auto before = player().gold;
    payments().callPaymentTstoreSendGoods(Order{"1", offer}.id(), "forged", offer);
    // The pack counts as sold as soon as a receipt comes in, before the server has judged it. The
    // refusal then takes the mark back and drops the order, so that the pack can be bought again.
    EXPECT_TRUE(pack(offer)->saleBought);
    pass(0.2f);
    EXPECT_EQ(player().gold, before);
    EXPECT_FALSE(pack(offer)->saleBought);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
}

TEST_F(PurchaseTest, UnconfirmedOrdersAreSentAgainAfterARestart) {
    auto before = player().gold;
    buyUnheard({"tstore", "amazon", "tencent"});
    EXPECT_EQ(player().gold, before);
    restartAs(rowena);
    // Three channels at 300 each make 900, and with 1000 more the orders bring 1900, all of it
    // after the restart.
    EXPECT_EQ(player().gold, before + 3 * 300 + 1000);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
    EXPECT_THAT(stores.openOrders, IsEmpty());
}

TEST_F(PurchaseTest, AnUnconfirmedOrderWaitsForWhoHasPaid) {
    auto before = player().gold;
    buyUnheard({"tstore", "amazon", "nstore"});
    restartAs(newcomer);
    // 200 is the newcomer's gold without any purchase. A larger sum would mean that one of
    // rowena's orders had been sent under the wrong log-in.
    EXPECT_EQ(player().gold, 200) << "another lord on the same device";
    restartAs(rowena);
    EXPECT_EQ(player().gold, before + 3 * 300 + 1000);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
}

TEST_F(PurchaseTest, AReceiptIsForWhoHasSetOutToPayHoweverLateItComes) {
    // Each entry imitates how one store's Java side reports a payment. The lambdas capture
    // nothing, so they convert to plain function pointers.
    static constexpr struct {
        const char* name;
        void (*report)(const Order&);
    } shops[] = {
        {"google",
         [](const Order& order) {
             callNative(Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeGetGooglePayInfo, order.id(),
                        std::to_string(ServerTime::now()), "month_card", "org.jor.tavrel", order.receipt(), false);
         }},
        {"nstore",
         [](const Order& order) {
             callNative(Java_org_vantor_ext_Native_nativeNstorePaymentSuccess, order.id(), order.receipt(), "");
         }},
        {"cafebazaar",
         [](const Order& order) {
             callNative(Java_org_vantor_ext_Native_nativeCafebazaarPaymentSuccess, order.id(), order.receipt(), "sku",
                        order.packId);
         }},
    };
    enum Moment { AfterElevenMinutes, AtTheGate, WhileAnotherPlays };
    ServerTime::lead = ServerTime::hour;  // the device's clock is slow
    restartAs(rowena);
    auto gold = player().gold;
    for (auto& [name, report] : shops) {
        for (auto moment : {AfterElevenMinutes, AtTheGate, WhileAnotherPlays}) {
            stores.outcome = Stores::Outcome::Hangs;
            buy(monthCard);
            // The number joins shop and moment, as in google0 or nstore2, so each of the nine
            // rounds has an order of its own. A repeated one would already be finished and bring
            // nothing.
            Order order{fmt::format("{}{}", name, int(moment)), monthCard};
            // 660 seconds are the eleven minutes of the first moment. The store hangs meanwhile,
            // so the attempt is still open when the receipt is reported.
            lookAway(*this, 660);
            if (moment == AfterElevenMinutes) report(order);
            pass(0.2f);
            if (moment == AtTheGate) {
                goToGate();
                report(order);
            }
            restartAs(newcomer);
            if (moment == WhileAnotherPlays) report(order);
            // Gives the newcomer's log-in time to send whatever it takes for its own, before his
            // gold is looked at.
            hurry(1);
            EXPECT_EQ(player().gold, 200) << order.number;
            restartAs(rowena);
            // The target moves on by 300 within the check itself, which works because EXPECT_EQ
            // evaluates its arguments once. After nine rounds it stands 2700 above the start.
            EXPECT_EQ(player().gold, gold += 300) << order.number;
            EXPECT_THAT(OrderCache::orders(), IsEmpty()) << order.number;
        }
    }
    ServerTime::lead = 0;
}

TEST_F(PurchaseTest, ASlowPaymentStaysWithItsPayerWhenTheNextTapIsCancelled) {
    auto gold = player().gold;
    stores.outcome = Stores::Outcome::TakesLong;
    buy(monthCard);
    stores.outcome = Stores::Outcome::IsCancelled;
    buy(monthCard);
    // The cancellation is told a second time and then a payment on the web is begun. Neither may
    // wipe out the record that rowena's first, slow payment is still to come.
    callNative(Java_org_jor_Qo_Pay_nativeOnPayCallback, 3, "the same, told by another of Java's classes");
    payments().payTelvo(monthCard, "4.99", "300", rowena, "card");
    restartAs(newcomer);
    // The payment is confirmed while the newcomer is logged in, so the game has to tell from its
    // records, and not from the current log-in, whose it is.
    stores.confirmSlowSales();
    hurry(1);
    EXPECT_EQ(player().gold, 200);
    restartAs(rowena);
    EXPECT_EQ(player().gold, gold + 300);
}

TEST_F(PurchaseTest, ASlowPaymentStaysWithItsPayerWhenAnotherHasGivenUpMeanwhile) {
    // In the third case the payment is told at the gate, between two log-ins, so it has to be kept
    // until a lord is logged in.
    for (auto [channel, isAtGate] : {std::pair("nstore", false), {"cafebazaar", false}, {"nstore", true}}) {
        SCOPED_TRACE(fmt::format("{} {}", channel, isAtGate));
        restartAs(rowena);
        publishOn(channel);
        stores.outcome = Stores::Outcome::TakesLong;
        buyAtChannel(monthCard);
        skip(60);
        restartAs(newcomer);
        publishOn(channel);
        stores.outcome = Stores::Outcome::IsCancelled;
        buyAtChannel(monthCard);
        skip(60);
        if (isAtGate) goToGate();
        stores.confirmSlowSales();
        pass(0.2f);
        // The newcomer logs in first and so has the first chance at the order. It must still be
        // waiting when rowena comes, or the server's record would name the wrong lord.
        restartAs(newcomer);
        restartAs(rowena);
        EXPECT_EQ(server.world("orders").text(stores.sold.back().order.id()), rowena);
    }
}

TEST_F(PurchaseTest, ALateCancellationTakesNoPaymentFromWhoIsInTheStoreByThen) {
    auto gold = player().gold;
    // The late cancellation arrives while the newcomer is in the store and looks like his own. The
    // payment confirmed right after it must be credited to him all the same, and not to rowena,
    // whose attempt has hung since before.
    auto goToStore = [this](Stores::Outcome outcome) {
        stores.outcome = outcome;
        buy(monthCard);
        game.applicationDidEnterBackground();
        callNative(Java_org_jor_Qo_Pay_nativeOnPayCallback, 3, "");
        stores.confirmSlowSales();
        pass(0.2f);
        game.applicationWillEnterForeground();
        hurry(1);
    };
    stores.outcome = Stores::Outcome::Hangs;
    buy(monthCard);
    restartAs(newcomer);
    goToStore(Stores::Outcome::TakesLong);
    EXPECT_EQ(player().gold, 200 + 300);
    // This visit ends with no payment. It also must not free anything for rowena, whose gold has
    // to be the same as at the start.
    goToStore(Stores::Outcome::Hangs);
    restartAs(rowena);
    EXPECT_EQ(player().gold, gold);
}

TEST_F(PurchaseTest, AtAStoreWhoseClockIsSlowAPaymentIsForWhoHasJustPaid) {
    auto gold = player().gold;
    stores.outcome = Stores::Outcome::Hangs;
    buy(monthCard);
    skip(3600);
    restartAs(newcomer);
    stores.outcome = Stores::Outcome::Succeeds;
    // The receipt's time falls before the tap that led to it. If rowena taps at second 0 and the
    // newcomer at 3600, the receipt says about 3585, when hers was the latest attempt. Without
    // some tolerance the payment would go to her.
    stores.secondsBehind = 15;
    buy(monthCard);
    EXPECT_EQ(player().gold, 200 + 300);
    restartAs(rowena);
    EXPECT_EQ(player().gold, gold);
}

TEST_F(PurchaseTest, WhatIsPaidAnHourAfterACancellationIsForWhoHadCancelled) {
    auto gold = player().gold;
    stores.outcome = Stores::Outcome::IsCancelled;
    buy(monthCard);
    restartAs(newcomer);
    skip(3600);
    // The receipt bears the current time, an hour after the tap, and comes while the newcomer is
    // playing. He has not been to a store, so rowena's cancelled attempt is the one it can belong
    // to; a cancellation therefore must not erase the attempt.
    Order paidInCash{"1", monthCard};
    payments().callPaymentCheck(paidInCash.id(), std::to_string(ServerTime::now()), "month_card", "", paidInCash.receipt());
    hurry(1);
    EXPECT_EQ(player().gold, 200);
    restartAs(rowena);
    EXPECT_EQ(player().gold, gold + 300);
}

TEST_F(PurchaseTest, WhatWasBegunInAnOlderVersionKeepsItsPayer) {
    for (int daysSlow : {0, 9, -9}) {  // the device's clock, which alone is known when the app starts
        // The ids differ from round to round, because an order that an earlier round has finished
        // would not be sent again.
        auto own = fmt::format("own {}", daysSlow), gift = fmt::format("gift {}", daysSlow);
        ServerTime::lead = daysSlow * ServerTime::day;
        goToGate();
        // Two records parted by |*|, each made of a pack and its payer parted by |#|. The first
        // pack carries the receiver of a gift after an underscore. Both name rowena as the payer,
        // although the newcomer logs in next.
        values().set("ways_to_store", fmt::format("9020_{}|#|{}|*|9010|#|{}", newcomer, rowena, rowena));
        // With the mark of the newer form gone, the records count as old ones and are brought up
        // to date by the next call.
        values().remove("form_of_records");
        EarlierRecords::bringDeviceUpToDate();
        restartAs(newcomer);
        loseRequests();
        payments().callPaymentCheck(own, std::to_string(ServerTime::now() - ServerTime::day), "month_card", "", "");
        payments().callPaymentAmazonSendGoods("", "", "sku", "", gift, offer + std::string("_") + newcomer);
        // Both receipts have come, yet the newcomer sees no order: orders() leaves out what
        // belongs to another lord.
        EXPECT_THAT(OrderCache::orders(), IsEmpty()) << daysSlow;
        restartAs(rowena);
        EXPECT_TRUE(sent.has("pay", fmt::format(R"({{"orderId": "{}", "itemId": "month_card"}})", own)));
        // The receipt named pack and receiver in one text, 9020_100000900. The request has them
        // apart, as itemId and toUID.
        EXPECT_TRUE(sent.has("pay.amazon", fmt::format(R"({{"orderId": "{}", "itemId": "9020", "toUID": "100000900"}})", gift)));
    }
    ServerTime::lead = 0;
}

TEST_F(PurchaseTest, WhoHasGivenUpGetsNothingThatAnotherPaysFor) {
    stores.outcome = Stores::Outcome::Hangs;
    buy(monthCard);
    restartAs(newcomer);
    stores.outcome = Stores::Outcome::Succeeds;
    // Status 1 together with the order's number settles the order as refused, so it leaves the
    // cache without bringing gold.
    server.on("pay", [](auto& request, Reply& reply) {
        reply.set("status", 1);
        reply.set("orderId", request.text("orderId"));
    });
    buy(monthCard);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
    // The refused receipt is told once more at once, and ten days later one comes for an order
    // that was not bought here. An order in the cache shows that each is taken as the newcomer's,
    // and not as that of rowena, whose attempt still hangs.
    for (int daysLater : {0, 10}) {
        skip(daysLater * 86400);
        Order order{daysLater == 0 ? stores.sold.back().order : Order{"bought elsewhere", monthCard}};
        auto time = std::to_string(ServerTime::now());
        payments().callPaymentCheck(order.id(), time, "month_card", "org.jor.tavrel", order.receipt());
        EXPECT_EQ(OrderCache::orders().size(), 1u) << "it is Lord900's, " << daysLater << " days later";
        hurry(1);
    }

    restartAs(rowena);
    buy(handful);
    auto& refused = stores.sold.front();
    // Rowena is logged in, has a hanging attempt at the same product and has just bought something
    // else. None of this may make the newcomer's receipt hers.
    payments().callPaymentCheck(refused.order.id(), refused.time, refused.product, "org.jor.tavrel", refused.order.receipt());
    EXPECT_THAT(OrderCache::orders(), IsEmpty()) << "it is still Lord900's";
}

/// A store may call a purchase failed, and report its payment a moment later.
TEST_F(PurchaseTest, WhoWentToAStoreDaysAgoGetsNothingThatAnotherPaysForAfterAFailure) {
    struct Case {
        const char* channel;
        int days;
        bool isAtGate = false;
    };
    for (auto [channel, days, isAtGate] : {Case{"market_global", 1},
                                           {"market_global", 3},
                                           {"amazon", 3},
                                           {"nstore", 1},
                                           {"cafebazaar", 10},
                                           {"tencent", 25},
                                           {"nstore", 3, true}}) {
        SCOPED_TRACE(fmt::format("{}, {} days later", channel, days));
        restartAs(rowena);
        publishOn(channel);
        stores.outcome = Stores::Outcome::Hangs;
        buyAt(channel, monthCard);
        skip(days * 86400);
        restartAs(newcomer);
        publishOn(channel);
        stores.outcome = Stores::Outcome::TakesLong;
        buyAt(channel, monthCard);
        // This closes the newcomer's attempt as failed, while rowena's is still open though days
        // old. The payment comes five seconds later, so a fresh attempt has to outweigh an older
        // one even when it has ended.
        payments().endWithoutPayment();
        skip(5);
        if (isAtGate) goToGate();
        stores.confirmSlowSales();
        pass(0.2f);
        // At the gate the receipt can only be kept. The server learns of the order after this
        // log-in, so its record cannot be read before.
        if (isAtGate) restartAs(newcomer);
        EXPECT_EQ(server.world("orders").text(stores.sold.back().order.id()), newcomer);
    }
}

TEST_F(PurchaseTest, WhoSetsTheClockAndBuysAtOnceIsStillKnownWhenThePhoneEndsTheGame) {
    constexpr int64_t setForwardBy = 600'000;
    auto gold = player().gold;
    pass(1.1f);
    game.applicationDidEnterBackground();
    Clock::shared().setWallTime(Clock::shared().wallTime() + setForwardBy);
    // The lead falls by as much as the device's clock rises, so their sum, the server's time,
    // stays where it was. Only the device has changed its mind about the hour.
    ServerTime::lead -= setForwardBy;
    line = PoorLine::losing(server);  // the server's time is long on its way
    game.applicationWillEnterForeground();
    pass(0.1f);
    stores.outcome = Stores::Outcome::TakesLong;
    buy(monthCard);
    // The app ends right after the tap. Who set out to pay must be on record by then, although the
    // server's time has not arrived since the clock was changed.
    crashApp(*this, 60);
    restartAs(newcomer);
    stores.confirmSlowSales();
    pass(0.2f);
    EXPECT_EQ(player().gold, 200);
    restartAs(rowena);
    EXPECT_EQ(player().gold, gold + 300);
    ServerTime::lead = 0;
}

TEST_F(PurchaseTest, AtTheGateAProductIsEnoughToFindItsPayer) {
    auto gold = player().gold;
    // The store reports the product without the pack. The newcomer was in the store last, but for
    // the offer, so the month card has to lead back to rowena's older attempt.
    stores.naming = Stores::Naming::Product;
    publishOn("cafebazaar");
    stores.outcome = Stores::Outcome::TakesLong;
    buyAtChannel(monthCard);
    restartAs(newcomer);
    publishOn("cafebazaar");
    stores.outcome = Stores::Outcome::Hangs;
    buyAtChannel(offer);
    goToGate();
    stores.confirmSlowSales();
    pass(0.2f);
    restartAs(newcomer);
    EXPECT_EQ(player().gold, 200);
    restartAs(rowena);
    EXPECT_EQ(player().gold, gold + 300);
}

/// The receipts of such a store don't tell when a payment was made.
TEST_F(PurchaseTest, AStoreWithoutAClockMayTellOfAGiftWeeksLater) {
    stores.naming = Stores::Naming::Nothing;
    struct Case {
        // A fast clock is made with a negative lead: with 9 days, the device runs nine days ahead
        // of the server.
        int64_t daysFast;  // the device's clock, which alone is known at the gate
        int daysLater;
        bool isAtGate;
    };
    for (auto [daysFast, daysLater, isAtGate] : {Case{0, 20, false}, {9, 0, true}}) {
        SCOPED_TRACE(daysLater);
        ServerTime::lead = -daysFast * ServerTime::day;
        restartAs(rowena);
        publishOn("nstore");
        stores.outcome = Stores::Outcome::TakesLong;
        payments().callPaymentToFriend(pack(offer), osmund);
        skip(daysLater * 86400);
        if (isAtGate) goToGate();
        else restartAs(newcomer);
        stores.confirmSlowSales();
        pass(0.2f);
        if (isAtGate) restartAs(newcomer);
        // The newcomer has been logged in since the receipt came. A request by now would have
        // claimed the gift in his name.
        EXPECT_EQ(sent.count("pay.android"), 0) << "it is Rowena's";
        restartAs(rowena);
        EXPECT_TRUE(sent.has("pay.android", R"({"itemId": "9020_100000102"})"));
        // The next round expects a count of zero again and would otherwise find this round's
        // request.
        sent.clear();
    }
    ServerTime::lead = 0;
}

TEST_F(PurchaseTest, AReceiptThatNamesNothingIsForThePackThatWasChosenLast) {
    // The receipt below has an empty text where its pack should be, and the pack chosen here fills
    // the gap.
    payments().setItemId(offer);
    payments().callPaymentTstoreSendGoods("1", "receipt", "");
    EXPECT_EQ(OrderCache::orders().front().pack, offer);
}

TEST_F(PurchaseTest, AfterAGiftThatWasGivenUpOnesOwnPurchaseIsOnesOwn) {
    publishOn("amazon");
    for (auto naming : {Stores::Naming::Pack, Stores::Naming::Product, Stores::Naming::Nothing}) {
        stores.naming = naming;
        for (auto* own : {offer, monthCard}) {
            stores.outcome = Stores::Outcome::Hangs;
            // The gift is left hanging five seconds before she buys for herself. When her own pack
            // is the offer too, neither pack nor product tells the two apart, so the later attempt
            // has to win and the request must carry no receiver.
            payments().callPaymentToFriend(pack(offer), newcomer);
            skip(5);
            stores.outcome = Stores::Outcome::Succeeds;
            sent.clear();
            buyAtChannel(own);
            EXPECT_TRUE(sent.has("pay.amazon", fmt::format(R"({{"itemId": "{}"}})", own))) << int(naming);
            EXPECT_FALSE(static_cast<Dictionary*>(sent.last("pay.amazon"))->has("toUID")) << int(naming);
        }
    }
}

TEST_F(PurchaseTest, AGooglePurchaseWhoseCheckIsLostIsCheckedAgainAndNotSoldTwice) {
    auto before = player().gold;
    loseRequests();
    buy(monthCard);
    // The first order is paid but not yet confirmed, so this tap must not open another at the
    // store.
    buy(monthCard);
    EXPECT_EQ(stores.openOrders.size(), 1u) << "he would pay twice";
    line.heal();
    // A healed line alone sends nothing again. Losing the connection forces a new log-in, and that
    // repeats the check.
    server.loseConnection();
    hurry(8);
    EXPECT_EQ(player().gold, before + 300);
    EXPECT_THAT(stores.openOrders, IsEmpty());
    buy(monthCard);
    EXPECT_EQ(player().gold, before + 600);
}

TEST_F(PurchaseTest, ARefusedPurchaseIsNotSoldTwiceButCheckedAgainAtTheNextTap) {
    auto before = player().gold;
    // Returning true lets a command through. For pay the reply is a refusal that names the order,
    // which keeps the order open both in the cache and at the store.
    server.doorkeeper = [](auto& command, Reply& reply) {
        if (command != "pay") return true;
        reply.refuse("E000000");
        reply.set("orderId", OrderCache::orders().front().orderId);
        return false;
    };
    buy(monthCard);
    buy(monthCard);
    EXPECT_EQ(stores.openOrders.size(), 1u) << "he would pay twice";
    EXPECT_EQ(sent.count("pay"), 2);
    server.doorkeeper = nullptr;
    // This tap settles the old order and sells nothing new: the gold rises by 300 once, and no
    // order stays open.
    buy(monthCard);
    EXPECT_EQ(player().gold, before + 300);
    EXPECT_THAT(stores.openOrders, IsEmpty());
}

TEST_F(PurchaseTest, AnOrderThatIsNeverAnsweredHoldsUpNoOther) {
    auto before = player().gold;
    loseRequests();
    buy(handful);
    buyAtChannel(monthCard);
    // From here on pay.android alone goes without an answer. The gold of the first order has to
    // arrive although the second is stuck.
    line = PoorLine::unanswered(server, "pay.android");
    server.loseConnection();
    hurry(8);
    EXPECT_EQ(player().gold, before + 1000);
}

/// The totals that such a push names may be old when the game wakes.
TEST_F(PurchaseTest, APaymentToldWhileTheGameSleepsIsHandledForItsBuyerAlone) {
    for (auto* next : {rowena, newcomer}) {
        game.applicationDidEnterBackground();
        ::deliver("push.pay", json(R"({"status": 0, "orderId": "web", "itemId": "9020", "gold": 1, "buy_gold_pack": 1})"));
        // Asleep, the game just queues the push. Its total of 1 gold must not be taken over on
        // waking, hence the comparison with the server's figure below.
        ASSERT_EQ(state().pendingPayPushes.size(), 1u);
        posted.clear();
        // In the first round rowena wakes the game herself and gets her pack. In the second the
        // newcomer logs in instead, and the push has to outlast the restart without being handled
        // for him.
        if (next == newcomer) {
            Clock::shared().step(601);
            game.applicationWillEnterForeground();
            restartAs(newcomer);
        } else {
            game.applicationWillEnterForeground();
        }
        hurry(7);
        EXPECT_EQ(posted.count(News::packBought), next == rowena ? 1 : 0);
        EXPECT_EQ(player().gold, ServerCity(server).gold());
    }
    restartAs(rowena);
    EXPECT_EQ(posted.count(News::packBought), 1) << "it has waited for her";
}

TEST_F(PurchaseTest, APackThatHasLeftTheStoreBringsItsItemsNevertheless) {
    int before = countOf(vipHour);
    server.delay = 1;
    buy(offer);
    // The pack vanishes between payment and reply, so unpacking cannot depend on finding it in the
    // list.
    state().goldExchangeList.erase(offer);
    hurry(3);
    EXPECT_EQ(countOf(vipHour), before + 3);
}

TEST_F(PurchaseTest, ASaleStaysSoldWhileItsReceiptIsChecked) {
    line = PoorLine::unanswered(server, "pay");
    buy(offer);
    // The list is renewed once by asking the server and once directly. Neither answer knows of the
    // sale that is still being checked, so the mark has to be carried over to the new entry.
    for (bool isAskedFor : {true, false}) {
        if (isAskedFor) deliver(new GoldExchangeInfoCommand);
        else replaceGoldPacks(json(R"({"exchange": [{"id": "9020", "type": "3"}]})"));
        EXPECT_TRUE(pack(offer)->saleBought);
    }
}

TEST_F(PurchaseTest, AGiftThatWasPaidWithoutALineIsSentWithTheNext) {
    publishOn("tstore");
    // The receipt arrives while there is no connection. It must wait in the cache with its
    // receiver and go out once the game is connected again.
    server.loseConnection();
    pass(0.1f);
    Order gift{"1", offer, newcomer};
    payments().callPaymentTstoreSendGoods(gift.id(), gift.receipt(), offer + std::string("_") + newcomer);
    hurry(8);
    EXPECT_TRUE(OrderCache::isFinished(gift.id()));
}

TEST_F(PurchaseTest, AnOrderWhoseReplyWasLostIsCreditedOnce) {
    auto before = player().gold;
    line = PoorLine::losing(server);
    buyAtChannel(offer);
    ASSERT_EQ(OrderCache::orders().size(), 1u);
    restartAs(rowena);
    // The server had credited the first request and just its answer was lost. The second request
    // must settle the order without paying again, so the gain is 1500 and not 3000.
    EXPECT_EQ(sent.count("pay.android"), 2);
    EXPECT_EQ(player().gold, before + 1500);
    EXPECT_EQ(ServerCity(server).gold(), player().gold);
    EXPECT_TRUE(pack(offer)->bought);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
}

TEST_F(PurchaseTest, AReplyBelongsToTheOrderThatItRepeats) {
    loseRequests();
    payments().callPaymentNstoreSendGoods("first", "nonce", offer);
    payments().callPaymentNstoreSendGoods("second", "nonce", handful);
    java::CallRecorder calls;
    // Both orders wait under the same command, and the later one is answered first. The reply has
    // to be matched by its orderId, or the wrong pack would lose its mark.
    deliverPush("pay.android", R"({"orderId": "second", "status": 1})");
    EXPECT_TRUE(pack(offer)->saleBought);
    EXPECT_THAT(calls.take(), testing::Contains(testing::ContainsRegex("onConsumeCallback.*second.*1")));

    deliverPush("pay.android", R"({"orderId": "first", "errorCode": "refusal_not_yet"})");
    // An error code frees the pack for sale but keeps the order, which can then be sent again. A
    // status, as above, settles it.
    EXPECT_FALSE(pack(offer)->saleBought);
    ASSERT_EQ(OrderCache::orders().size(), 1u) << "a refusal settles nothing";
    EXPECT_EQ(OrderCache::orders()[0].orderId, "first");
}

TEST_F(PurchaseTest, AnOrderIsVerifiedOnceAtATime) {
    loseRequests();
    payments().callPaymentTstoreSendGoods("first", "receipt", offer);
    payments().callPaymentNstoreSendGoods("second", "nonce", offer);
    // Both orders are still waiting for their answers, so neither of these checks may send them
    // again.
    for (int time = 0; time < 2; ++time) payments().checkPurchaseInfoList();
    EXPECT_EQ(sent.count("pay.tstore"), 1);
    EXPECT_EQ(sent.count("pay.android"), 1);
}

TEST_F(PurchaseTest, AnOrderThatIsNotSettledHoldsUpNoOther) {
    auto before = player().gold;
    Order paid{"1", offer};
    // New orders go to the front of the cache, so the one that can be paid stands behind two that
    // cannot be settled.
    OrderCache::add({CachingStore::Tstore, paid.id(), paid.receipt(), "", offer});
    OrderCache::add({CachingStore::Nstore, "refused", "nonce", "", offer});
    OrderCache::add({CachingStore::Amazon, "for nobody", "user", "sku", "9020_"});
    answerWith("pay.android", R"({"orderId": "refused", "errorCode": "refusal_not_yet"})");
    payments().checkPurchaseInfoList();
    pass(0.5f);
    EXPECT_EQ(player().gold, before + 1500);
    EXPECT_EQ(sent.count("pay.android"), 1);
    EXPECT_EQ(OrderCache::orders().size(), 2u) << "they are sent again after the next log-in";
}

TEST_F(PurchaseTest, AStatusThatMeansNothingBlocksNoLaterPurchase) {
    publishOn("tstore");
    answerWith("pay.tstore", R"({"orderId": "1", "status": 7})");
    // Set by hand, since the receipt is handed over without a visit to the store. An unknown
    // status has to end this state too, while the order itself stays in the cache.
    payments().setPayState(PayController::Started);
    payments().callPaymentTstoreSendGoods("1", "receipt", offer);
    pass(0.2f);
    EXPECT_EQ(payments().getPayState(), PayController::Idle);
    EXPECT_EQ(OrderCache::orders().size(), 1u);
}

TEST_F(PurchaseTest, OneAttemptIsRecordedAtATimeUntilItEndsInAnyWay) {
    stores.outcome = Stores::Outcome::IsCancelled;
    // The report of the first attempt is never answered and so counts as still under way; the
    // second tap therefore sends none.
    loseRequests();
    buy(handful);
    buy(offer);
    EXPECT_EQ(sent.count("pay.action"), 1);
    line.heal();
    skip(61);
    hurry(8);
    buy(offer);
    EXPECT_EQ(sent.count("pay.action"), 2);
}

TEST_F(PurchaseTest, TheCacheKeepsItsFormatAndEachOrderOnce) {
    values().set("ZEMPurchaseInfoList", "damaged|#|record");
    values().set("ZEM_PURCHASE_SUCCESSED_KEY", "a|*|b");
    // The id b is already in the list of finished orders and is not added, and the second c
    // changes nothing. One record is left to write.
    for (auto* id : {"c", "b", "c"}) OrderCache::add({"amazon", id, "user", "sku", "9001", "kind", "12"});
    // The seven given fields are followed by the payer and two empty ones, ten in all. The older
    // record stays behind the new one as it was.
    EXPECT_EQ(values().text("ZEMPurchaseInfoList"),
              fmt::format("amazon|#|c|#|user|#|sku|#|9001|#|kind|#|12|#|{}|#||#||*|damaged|#|record", rowena));
    OrderCache::finish("c");
    // Finishing c writes the list anew, and the record with just two fields does not survive that.
    EXPECT_EQ(values().text("ZEMPurchaseInfoList"), "");
    EXPECT_EQ(values().text("ZEM_PURCHASE_SUCCESSED_KEY"), "a|*|b|*|c");
}

TEST_F(PurchaseTest, AGiftGoesToEachFriendOnceAndBlocksNoOtherAccount) {
    publishOn("market_global");
    auto before = player().gold;
    for (int attempt = 0; attempt < 2; ++attempt) {
        scripts().callPaymentToFriend(offer, newcomer, "Lord900");
        pass(0.2f);
    }
    EXPECT_EQ(sent.count("pay"), 1);
    EXPECT_EQ(player().gold, before);
    // A gift must not use up the giver's own chance to buy the same pack.
    EXPECT_FALSE(pack(offer)->bought || pack(offer)->saleBought);
    EXPECT_TRUE(scripts().canSendExchange(offer, "another", "Another", 0, false));

    restartAs(newcomer);
    EXPECT_EQ(player().gold, 200 + 1500);
    // The newcomer's account asks about the same pack and receiver that rowena has used. The gift
    // is on record for her alone, so the answer here is yes.
    EXPECT_TRUE(scripts().canSendExchange(offer, newcomer, "Lord900", 0, false));
}

TEST_F(PurchaseTest, AnActivitysPackMayBeGivenAgainWhenItsTimeHasPassed) {
    scripts().updateExchangeGiftInfo("friend", "7", double(unixTime() + 100));
    EXPECT_FALSE(scripts().canSendExchange("7", "friend", "Anna", 2, false));
    // The time runs out 100 seconds after it was set, so 101 are just enough to be past it.
    skip(101);
    EXPECT_TRUE(scripts().canSendExchange("7", "friend", "Anna", 2, false));
    EXPECT_FALSE(scripts().canSendExchange("7", "friend", "Anna", 3, false));
}

TEST_F(PurchaseTest, ACachedGiftOfTheAppStoreKeepsItsReceiver) {
    stores.outcome = Stores::Outcome::Hangs;
    payments().callPaymentToFriend(pack(offer), newcomer);
    loseRequests();
    Order order{"1", offer, newcomer};
    // The receipt names the product and leaves the pack empty. The receiver can thus come only
    // from the gift begun above, and it has to be cached with the order, because the first request
    // is lost and the second follows the restart.
    payments().callPaymentIOSSendGoods(order.id(), order.receipt(), "builder_offer", "");
    restartAs(rowena);
    EXPECT_EQ(sent.count("pay.ios"), 2);
    EXPECT_TRUE(sent.has("pay.ios", R"({"itemId": "9020", "toUID": "100000900"})"));
    EXPECT_TRUE(OrderCache::isFinished(order.id()));
}

TEST_F(PurchaseTest, AGiftThatTheAppStoreNamesByItsPackAloneIsNotForWhoHasOnceGivenThatUp) {
    stores.outcome = Stores::Outcome::IsCancelled;
    buy(offer);
    skip(3600);
    stores.outcome = Stores::Outcome::Hangs;
    payments().callPaymentToFriend(pack(offer), newcomer);
    Order order{"1", offer, newcomer};
    // The receipt names pack 9020 without a receiver, which literally fits her own cancelled
    // attempt of an hour ago. The later attempt, the gift, has to win, or the pack would be hers
    // instead of the newcomer's.
    payments().callPaymentIOSSendGoods(order.id(), order.receipt(), "builder_offer", offer);
    EXPECT_TRUE(sent.has("pay.ios", R"({"itemId": "9020", "toUID": "100000900"})"));
}

TEST_F(PurchaseTest, LocalPricesTellTheCurrency) {
    // A separator may part thousands or decimals: 1.299,50 is 1299.5, while the comma in 5,500 has
    // three digits behind it and makes 5500. The symbol may stand on either side, and a space may
    // part thousands as well.
    for (auto [price, symbol, amount, isBehind] : {std::tuple("US$4.99", "US$", 4.99, false),
                                                   {"4,99 €", "€", 4.99, true},
                                                   {"₹1,299.00", "₹", 1299, false},
                                                   {"1.299,50\u00a0kr.", "kr.", 1299.5, true},
                                                   {"₩5,500", "₩", 5500, false},
                                                   {"Rs. 1 299", "Rs", 1299, false}}) {
        // Entries are parted by semicolons, and each is a name and a price parted by a colon. The
        // one without a colon is passed over, and x is kept as text although it holds no number.
        callNative(Java_com_brask_of_PayGoogle_nativeCallPayInfo, fmt::format("broken;gold_1:{};gold_7:x", price));
        EXPECT_EQ(values().text("gold_1"), price);
        EXPECT_EQ(values().text("gp_price_symbole"), symbol);
        // The rate is the local amount over the price of 4.99 dollars. For 1299 rupees that is
        // about 260.32.
        EXPECT_NEAR(values().number("gp_price_exchange_rate"), amount / 4.99, 0.001) << price;
        EXPECT_EQ(values().flag("gp_price_symbole_back"), isBehind) << price;
    }
    callNative(Java_com_brask_of_PayGoogle_nativeCallPayInfo, "");
    EXPECT_EQ(values().text("gold_1"), "");
    EXPECT_EQ(values().text("gold_7"), "x");

    // The local price was emptied above, so the dollar price is shown, with the sign in front. For
    // an unknown pack the currency follows the number.
    EXPECT_EQ(payments().getDollarText("4.99", handful), "$4.99");
    EXPECT_EQ(payments().getDollarText("4.99", "unknown to the store"), "4.99" + textFor(Text::dollarsAfterNumber));
}

TEST_F(PurchaseTest, APlainPurchaseHearsOneResult) {
    std::vector<int> results;
    payments().payForGold(100, "1", "USD", Callback::create(nullptr, [&](Object* type) {
                              results.push_back(int(static_cast<Value*>(type)->number()));
                          }));
    // The first result uses up the callback, so the 4 that follows finds no one to tell.
    for (int type : {3, 4}) callNative(Java_org_jor_Qo_Pay_nativeOnPayCallback, type, "");
    EXPECT_THAT(results, testing::ElementsAre(3));
}

TEST_F(PurchaseTest, AMonthCardPaysOnceADay) {
    auto before = player().gold;
    deliver(new MonthCardRewardCommand(monthCard));
    EXPECT_TRUE(posted.has(News::packsCame, R"("9010")"));
    // On the same day a second request brings neither packs nor gold. The count stays at 9 until
    // 86400 seconds have passed and then goes to 10.
    deliver(new MonthCardRewardCommand(monthCard));
    EXPECT_EQ(posted.count(News::packsCame), 0);
    EXPECT_EQ(player().gold, before + 100);
    EXPECT_EQ(state().monthCardList.at(monthCard)->times, 9);
    skip(86400);
    deliver(new MonthCardRewardCommand(monthCard));
    EXPECT_EQ(state().monthCardList.at(monthCard)->times, 10);
}

TEST_F(PurchaseTest, TheListOfPacksIsReplacedUnlessRefused) {
    refuse("exchange.info", "refusal_not_yet");
    deliver(new GoldExchangeInfoCommand);
    EXPECT_TRUE(state().goldExchangeList.contains(offer));
    // An answer without a list leaves the packs as they are, just as a refusal does.
    answerWith("exchange.info", "{}");
    deliver(new GoldExchangeInfoCommand);
    EXPECT_TRUE(state().goldExchangeList.contains(offer));
    // A list that does arrive replaces the old one entirely. Of two entries with the same id the
    // later one counts, so one pack at 2 dollars is left.
    answerWith("exchange.info", R"({"exchange": [{"id": "1", "dollar": "1"}, {"id": "1", "dollar": "2"}]})");
    deliver(new GoldExchangeInfoCommand);
    EXPECT_EQ(state().goldExchangeList.size(), 1u);
    EXPECT_EQ(pack("1")->dollar, "2");
    EXPECT_EQ(posted.count(News::packsCame), 1);
}

TEST_F(PurchaseTest, AGiftCodeBringsOneMail) {
    auto mails = state().mailList.size();
    // The first code brings the mail. The second is the same code in capitals and is not honoured
    // again, and the third is unknown, so the count stays one above the start throughout.
    for (auto* code : {"welcome", "WELCOME", "guessed"}) {
        deliver(new CDkeyRewardCommand(code));
        EXPECT_EQ(state().mailList.size(), mails + 1) << code;
    }
}

}  // namespace
