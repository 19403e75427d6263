/*
 * Buys a month card or a gift at each of three stores, and loses the app at one of five moments
 * between the tap and the finished order. Another lord then logs in on the device, and after a
 * restart the buyer comes back. The checks follow that last log-in: the order must be credited to
 * the buyer, be marked as finished, and be open neither in the cache nor at the store.
 */
#include "game/purchase/OrderCache.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Restart.h"
#include "tests/game/purchase/Shopping.h"

using testing::IsEmpty;

namespace {

/// A phone ends the game while the player is in a store, or has gone on elsewhere. Another lord of the device logs in first.
class EndedPurchaseTest : public Shopping, public testing::WithParamInterface<const char*> {
protected:
    EndedPurchaseTest() { publishOn(GetParam()); }

    void buy(bool isGift) {
        if (isGift) payments().callPaymentToFriend(pack(offer), newcomer);
        else if (GlobalData::isGoogle()) payments().callPayment(pack(monthCard));
        else buyAtChannel(monthCard);
        pass(0.2f);
    }
    void playAs(const char* lord) {
        logInWithoutScene(lord);
        payments().checkPurchaseAgain();
        hurry(6);
    }
};

TEST_P(EndedPurchaseTest, AtAnyStepItGoesOnForItsBuyerAlone) {
    auto payLater = [this] { stores.outcome = Stores::Outcome::TakesLong; };
    auto hearOfPayment = [this] {
        game.applicationDidEnterBackground();
        stores.confirmSlowSales();
        pass(0.2f);
    };
    const struct {
        const char* name;
        std::function<void()> prepare, goOn = [] {};
    } steps[] = {
        {"he has not paid yet", payLater},
        {"the store has told of it behind his back", payLater, hearOfPayment},
        {"the server has not heard of it", [this] { loseRequests(); }},
        {"the answer is on its way", [this] { line = PoorLine::losing(server); }},
        {"all is done", [] {}},
    };
    // Store, server and line live on through all ten rounds, so each round has to undo what its
    // step has set before the next begins.
    for (auto& [name, prepare, goOn] : steps) {
        for (bool isGift : {false, true}) {
            SCOPED_TRACE(fmt::format("{}, {}", name, isGift ? "a gift" : "for herself"));
            prepare();
            buy(isGift);
            goOn();
            loseApp(*this, 60);
            stores.outcome = Stores::Outcome::Succeeds;
            line.heal();
            stores.confirmSlowSales();
            playAs(newcomer);
            restartApp(*this, 60);
            playAs(rowena);

            auto order = stores.sold.back().order.id();
            EXPECT_EQ(server.world("orders").text(order), rowena);
            EXPECT_TRUE(OrderCache::isFinished(order));
            // No fixed sum would fit, since a card adds to her gold and a gift does not; the
            // server's own figure is right in both rounds.
            EXPECT_EQ(player().gold, ServerCity(server).gold());
            EXPECT_THAT(OrderCache::orders(), IsEmpty());
            EXPECT_THAT(stores.openOrders, IsEmpty());
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, EndedPurchaseTest, testing::Values("market_global", "nstore", "cafebazaar"),
                         [](auto& info) { return std::string(info.param); });

}  // namespace
