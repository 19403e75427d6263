/*
 * Follows purchases that the store has sold but whose check with the server is refused, lost, late
 * or answered for another order, and gifts on which the store itself keeps silent. The tests spoil
 * the line or script the server's answers, buy something, and then let time pass, heal the line or
 * switch lords. They watch the gold, the number of requests and the question whether to pay again.
 * Open orders are in OrderCache, and those saved under ZEMPurchaseInfoList are still there for the
 * next lord who logs in.
 */
#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/LocalController.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/PaymentExports.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/java/Machine.h"
#include "host/server/Delivery.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Restart.h"
#include "tests/game/purchase/Shopping.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using java::callNative;
using testing::Contains;
using testing::IsEmpty;

namespace {

/// What becomes of purchases on which the server, or the store, does not say its last word.
class UnsettledOrdersTest : public Shopping {
protected:
    /// The payment service is down: all else is answered.
    void loseChecks() { line = PoorLine::unanswered(server, "pay"); }
    static bool reads(const char* text) { return std::ranges::count(textsOn(scenes().getRootScene()), textFor(text)) > 0; }
    static bool isAsked() { return front<YesNoDialog>() && reads(Text::askToPayAgain); }
    static void press(void (YesNoDialog::*button)()) {
        // Holds on to the dialog during the call, since a button may close it while its own method
        // is still running.
        CCSafeObject<YesNoDialog> question = front<YesNoDialog>();
        (question->*button)();
    }
    void goShoppingAs(const char* lord) {
        restartAs(lord);
        enterScene(SceneController::City);
        hurry(2);
        // Closes what entering the city has brought up, so that a dialog found in front afterwards
        // comes from the purchase.
        popups().removeAllPopupView();
    }
};

TEST_F(UnsettledOrdersTest, WhoMayHavePaidBeforeIsAskedInsteadOfTurnedAway) {
    // Neither answer settles the order: the first refuses without naming one, and the second is a
    // success, status 0, but for a different order.
    const std::pair<const char*, std::function<void(Reply&)>> answers[] = {
        {"a refusal", [](Reply& reply) { reply.refuse("E000000"); }},
        {"another order's verdict", [](Reply& reply) { reply.params = json(R"({"orderId": "another", "status": 0})"); }},
    };
    for (auto& [name, answer] : answers) {
        SCOPED_TRACE(name);
        stores.sold.clear();
        server.on("pay", [answer](auto&, Reply& reply) { answer(reply); });
        for (int tap = 0; tap < 2; ++tap) buy(handful);
        EXPECT_EQ(stores.sold.size(), 1u) << "he has just paid";
        stores.openOrders.clear();

        goShoppingAs(rowena);
        buy(handful);
        ASSERT_TRUE(isAsked());
        // A no sells nothing and does not count as an answer for good: the next tap asks again,
        // and only the yes brings the second sale.
        press(&YesNoDialog::keypressedBtnCancel);
        EXPECT_EQ(stores.sold.size(), 1u);
        buy(handful);
        ASSERT_TRUE(isAsked());
        press(&YesNoDialog::keypressedBtnOk);
        EXPECT_EQ(stores.sold.size(), 2u);
        popups().removeAllPopupView();
        // Forgets the orders of this round, so that the next answer does not begin with them.
        values().set("ZEMPurchaseInfoList", "");
    }
}

TEST_F(UnsettledOrdersTest, AnOldOrderOfNobodyKeepsNoLordFromBuying) {
    // A saved order has its fields parted by |#|. This one has the channel nstore, the order id
    // old, a nonce and the pack 9001. The other fields are empty, so no lord is named.
    values().set("ZEMPurchaseInfoList", "nstore|#|old|#|nonce|#||#|9001|#||#||#||#||#|");
    for (auto* lord : {rowena, newcomer}) {
        answerWith("pay.android", R"({"errorCode": "E000000"})");
        goShoppingAs(lord);
        buy(handful);
        ASSERT_TRUE(isAsked()) << lord;
        auto gold = player().gold;
        press(&YesNoDialog::keypressedBtnOk);
        pass(0.5f);
        EXPECT_GT(player().gold, gold) << lord;
        popups().removeAllPopupView();
        // The yes has to outlive a restart, and it holds for one lord alone: the newcomer is still
        // asked in his turn, although rowena has agreed before him.
        goShoppingAs(lord);
        auto sold = stores.sold.size();
        buy(handful);
        EXPECT_FALSE(isAsked()) << lord << " has been asked about that order";
        EXPECT_EQ(stores.sold.size(), sold + 1);
    }
}

TEST_F(UnsettledOrdersTest, AYesThatComesAfterTheGoldBuysNothing) {
    loseChecks();
    buy(handful);
    goShoppingAs(rowena);
    values().set("ZEMPurchaseInfoList", "nstore|#|old|#|nonce|#||#|9010|#||#||#||#||#|");
    buy(monthCard);
    ASSERT_TRUE(isAsked());
    // The order is settled while the question is still on the screen, so the reason for asking is
    // gone by the time the yes comes.
    OrderCache::finish("old");
    auto sold = stores.sold.size();
    press(&YesNoDialog::keypressedBtnOk);
    EXPECT_EQ(stores.sold.size(), sold);
}

TEST_F(UnsettledOrdersTest, APaymentServiceThatIsDownCostsOneWordAndFreshDataOnceItAnswers) {
    enterScene(SceneController::City);
    hurry(2);
    auto gold = player().gold;
    loseChecks();
    buy(handful);
    sent.clear();
    int words = 0;
    bool wasThere = false;
    for (int second = 0; second < 600; ++second) {
        hurry(1);
        bool isThere = reads(Text::purchaseNotConfirmedYet);
        // Counts how often the notice appears, not how long it stays: a second adds one only if
        // the notice was missing in the second before.
        words += isThere && !wasThere;
        wasThere = isThere;
    }
    EXPECT_EQ(words, 1);
    EXPECT_EQ(sent.count("login.init"), 0);
    // Three to six checks in 600 seconds mean that the game keeps trying, but with long pauses.
    EXPECT_GE(sent.count("pay"), 3);
    EXPECT_LE(sent.count("pay"), 6);

    line.heal();
    // Long enough to outlast a pause between two checks. The handful brings 500 gold, doubled the
    // first time, hence the 1000 below.
    hurry(400);
    EXPECT_EQ(player().gold, gold + 1000);
    EXPECT_EQ(sent.count("login.init"), 1);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
}

TEST_F(UnsettledOrdersTest, GoldWhoseAnswerWasLostIsSeenAlsoWhenTheNextCheckIsRefused) {
    enterScene(SceneController::City);
    hurry(2);
    auto gold = player().gold;
    // Delivers everything except messages whose name ends with "pay". The server has therefore
    // credited the gold, but the game does not hear of it.
    server.carrier = [](auto& name, Dictionary* params, bool) {
        if (!name.ends_with("pay")) ::deliver(name, params);
    };
    buy(handful);
    server.carrier = nullptr;
    // From now on no check brings a good verdict, so the gold can show up only if the game fetches
    // its data anew.
    server.on("pay", [](auto&, Reply& reply) { reply.refuse("E000000"); });
    hurry(90);
    EXPECT_EQ(player().gold, gold + 1000);
}

TEST_F(UnsettledOrdersTest, ANewLineEndsThePause) {
    enterScene(SceneController::City);
    hurry(2);
    auto gold = player().gold;
    loseChecks();
    buy(handful);
    hurry(400);
    line.heal();
    // After 400 seconds without answers the game is pausing between checks, and a healed line
    // alone does not tell it so. The reconnection must start the check, as 15 seconds are too
    // short to count on the pause ending by itself.
    server.loseConnection();
    hurry(15);
    EXPECT_EQ(player().gold, gold + 1000);
}

TEST_F(UnsettledOrdersTest, AnAnswerThatTakesLongerThanTheCheckCountsAllTheSame) {
    auto gold = player().gold;
    line = PoorLine::holding(server, "pay.android");
    buyAtChannel(monthCard);
    // This is past the time the game waits for a check. The answer let through afterwards must
    // still count, without a second request having been sent.
    hurry(67);
    EXPECT_EQ(sent.count("pay.android"), 1);
    line.heal();
    hurry(1);
    EXPECT_EQ(player().gold, gold + 300);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
    EXPECT_EQ(sent.count("pay.android"), 1);
}

TEST_F(UnsettledOrdersTest, ARefusalWithoutAnOrderIsForTheOldestCheckAndOneOfAnotherForNone) {
    loseRequests();
    payments().callPaymentNstoreSendGoods("first", "nonce", offer);
    payments().callPaymentNstoreSendGoods("second", "nonce", handful);
    // The id third fits neither open check, so nothing is recorded. The next refusal has no id and
    // goes to the check sent first, which leaves the second one open.
    deliverPush("pay.android", R"({"orderId": "third", "errorCode": "refusal_not_yet"})");
    EXPECT_TRUE(state().purchaseRecords.empty());
    deliverPush("pay.android", R"({"errorCode": "refusal_not_yet"})");
    EXPECT_TRUE(state().purchaseRecords.contains("first"));
    EXPECT_FALSE(state().purchaseRecords.contains("second"));
}

TEST_F(UnsettledOrdersTest, AfterAGiftThatEndedInAnyWayTheNextCanBeBought) {
    publishOn("market_global");
    static constexpr int failed = 2, cancelled = 3;
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"failed", [] { callNative(Java_org_jor_Qo_Pay_nativeOnPayCallback, failed, ""); }},
        {"cancelled", [] { callNative(Java_org_jor_Qo_Pay_nativeOnPayCallback, cancelled, ""); }},
        {"back from the store", [&] { lookAway(*this, 20); }},
        {"the store never opened", [] { skip(61); }},
    };
    for (auto& [name, end] : ends) {
        SCOPED_TRACE(name);
        sent.clear();
        stores.outcome = Stores::Outcome::TakesLong;
        payments().callPaymentToFriend(pack(monthCard), newcomer);
        // The store would now answer at once, so if no "pay" is sent for the second gift, it is
        // because the first is still under way.
        stores.outcome = Stores::Outcome::Succeeds;
        payments().callPaymentToFriend(pack(offer), newcomer);
        pass(0.2f);
        EXPECT_EQ(sent.count("pay"), 0) << "one at a time";
        end();
        pass(0.2f);
        payments().callPaymentToFriend(pack(offer), newcomer);
        pass(0.5f);
        EXPECT_EQ(sent.count("pay"), 1);
        // Drops the sale of the first gift, which is still pending, so that it cannot be confirmed
        // in the next round.
        stores.slowSales.clear();
        payments().comeBack();
    }
}

TEST_F(UnsettledOrdersTest, AStoresLateAnswerStillBringsTheGift) {
    publishOn("market_global");
    stores.outcome = Stores::Outcome::TakesLong;
    payments().callPaymentToFriend(pack(offer), newcomer);
    // Coming back gives up waiting, as the test above shows, but the order must still know its
    // receiver when the store confirms it afterwards.
    lookAway(*this, 20);
    stores.confirmSlowSales();
    pass(0.5f);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
    restartAs(newcomer);
    EXPECT_EQ(player().gold, 200 + 1500);
}

TEST_F(UnsettledOrdersTest, AGiftThatArrivesAfterTheNextLogInAsksForNoOtherFriend) {
    publishOn("market_global");
    enterScene(SceneController::City);
    loseChecks();
    payments().callPaymentToFriend(pack(offer), newcomer);
    pass(0.2f);
    // Unlike restartAs(), this does not purge the PayController, so the gift's order is still
    // unsettled when rowena logs in and is checked under her.
    goToGate();
    line.heal();
    logInWithoutScene(rowena);
    enterScene(SceneController::City);
    popups().removeAllPopupView();
    payments().checkPurchaseAgain();
    hurry(2);
    EXPECT_THAT(OrderCache::orders(), IsEmpty());
    EXPECT_EQ(front<AllianceInviteView>(), nullptr);
}

TEST_F(UnsettledOrdersTest, AStoreThatKnowsOnlyProductsTellsItsPriceToo) {
    java::Class googlePlay("com/example/android/trivialdrivesample/pay/GooglePayUtil");
    // The store is asked by product name, and only gold_1, the handful's product, has a price
    // here. The offer gets an empty answer and falls back to the given 9.99 with the dollar text
    // behind it.
    googlePlay.method("getPriceforPay", [](std::string name) { return std::string(name == "gold_1" ? "4,99 €" : ""); });
    EXPECT_EQ(payments().getDollarText("4.99", handful), "4,99 €");
    EXPECT_EQ(payments().getDollarText("9.99", offer), "9.99" + textFor(Text::dollarsAfterNumber));
}

}  // namespace
