/*
 * Plays forty random moves for two lords on one device, then checks that each sale was credited to
 * its buyer. The constructor notes what both have paid so far and picks a channel. The moves then
 * shop, confirm slow sales, let time go by or switch lords, while the doorkeeper and the line
 * spoil some of the payment checks. The dice are seeded with the test's parameter, so a failing
 * seed can be played again.
 */
#include "engine/base/Log.h"
#include "game/purchase/OrderCache.h"
#include "host/server/ServerCity.h"
#include "host/server/store/GoldPacks.h"
#include "tests/game/purchase/Shopping.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/storm/Seeds.h"

using namespace engine;

namespace {

/// Two lords of one device buy and give, wait and give up, while store and server are in any mood.
class TwoPayersTest : public Shopping, public testing::WithParamInterface<int> {
protected:
    TwoPayersTest() {
        // These totals are the base to which the test later adds the gold_doller of each sale, so
        // they must be read before anything is bought. Rowena logs in last and makes the first
        // moves.
        for (auto* lord : {newcomer, rowena}) {
            restartAs(lord);
            paid[lord] = player().payTotal;
        }
        channel = *dice.oneOf(std::array{"market_global", "amazon", "tstore", "nstore", "cafebazaar", "tencent"});
        // Only stores that tell the time of a payment may leave out the pack: else nothing leads to it.
        if (tellsTime()) stores.naming = Stores::Naming(dice.below(3));
        publishOn(channel);
    }

    void makeMove() {
        skip(dice.between(4, 90));
        int whim = dice.below(100);
        // Of 100 throws 65 go to the store, 10 confirm slow sales, 5 let half a day to three days
        // pass, and 20 log in a lord, who may be the one already playing.
        if (whim < 65) goToStore();
        else if (whim < 75) stores.confirmSlowSales();
        else if (whim < 80) skip(dice.between(0.5f, 3) * 86400);
        else playAs(dice.percent(50) ? rowena : newcomer);
        pass(0.3f);
    }

    void playAs(const char* lord) {
        // Must come before the restart: the log-in checks open orders again, and the doorkeeper of
        // the last visit to the store could still turn those checks away.
        server.doorkeeper = nullptr;
        restartAs(lord);
        publishOn(channel);
    }

    std::map<std::string, int64_t> paid;

private:
    bool tellsTime() const { return channel == "market_global" || channel == "amazon"; }

    void goToStore() {
        if (!tellsTime()) {  // nobody could tell what was paid before from what is paid now
            stores.confirmSlowSales();
            pass(0.1f);
        }
        stores.outcome = Stores::Outcome(dice.below(5));
        server.doorkeeper = [this](auto& command, Reply& reply) {
            return !command.starts_with("pay") || isWilling(command, reply);
        };
        line = dice.percent(15) ? PoorLine::losing(server) : PoorLine();
        auto& id = dice.oneOf(state().goldExchangeList)->first;
        if (dice.percent(25)) payments().callPaymentToFriend(pack(id), player().uid == rowena ? newcomer : rowena);
        else if (channel == "market_global") payments().callPayment(pack(id));
        else buyAtChannel(id);
        if (stores.outcome == Stores::Outcome::TakesLong && dice.percent(30)) seemToFail();
    }

    /// The store says that nothing was paid, and thinks better of it.
    void seemToFail() {
        payments().endWithoutPayment();
        if (!tellsTime()) stores.confirmSlowSales();
    }

    bool isWilling(const std::string& command, Reply& reply) {
        // A throw below 15 leaves the request without a reply, and 15 to 29 refuses it, naming the
        // order it was about. From 30 on, in 70 of 100 cases, the server is willing.
        int mood = dice.below(100);
        if (mood < 15) reply.withhold();
        if (mood >= 15 && mood < 30) {
            reply.refuse("E000000");
            reply.set("orderId", static_cast<Dictionary*>(sent.last(command))->text("orderId"));
        }
        return mood >= 30;
    }

    Dice dice{unsigned(GetParam())};
    std::string channel;
};

TEST_P(TwoPayersTest, EachGetsWhatHeHasPaidFor) {
    for (int move = 0; move < 40; ++move) makeMove();
    // Nothing may be pending when the books are compared. The store confirms what it still holds
    // back, then each lord logs in twice, on a good line and without a doorkeeper, to have his
    // open orders checked.
    stores.confirmSlowSales();
    for (auto* lord : {newcomer, rowena, newcomer, rowena}) playAs(lord);

    for (auto& sale : stores.sold) {
        // The order must stand under the sale's buyer, whichever lord was playing when it was
        // settled.
        EXPECT_EQ(server.world("orders").text(sale.order.id()), sale.buyer) << sale.order.id();
        EXPECT_TRUE(OrderCache::isFinished(sale.order.id())) << sale.order.id();
        paid[sale.buyer] += goldPack(server, sale.order.packId)->integer64("gold_doller");
    }
    for (auto* lord : {newcomer, rowena}) {
        playAs(lord);
        // An order credited twice would push payTotal above the sum of the sales, and a lost one
        // would leave it below.
        EXPECT_EQ(player().payTotal, paid[lord]);
        EXPECT_EQ(player().gold, ServerCity(server).gold());
        EXPECT_TRUE(OrderCache::orders().empty());
    }
}

INSTANTIATE_TEST_SUITE_P(, TwoPayersTest, seeds(), nameOfSeed);

}  // namespace
