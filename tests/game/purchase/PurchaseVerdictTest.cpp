/*
 * Hands payment verdicts as JSON straight to CCCommonUtils::payParseData and looks at what they
 * change: the player's payTotal, the packs on sale, the month cards and the news that goes out.
 * The fixture fills the state with three packs and one month card. Pack 9010 shares its id with
 * the card, so one verdict can touch both.
 */
#include "engine/system/Json.h"
#include "game/base/PlayerObjects.h"
#include "game/models/State.h"
#include "game/purchase/PurchaseVerdict.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class PurchaseVerdictTest : public RunningGame {
protected:
    PurchaseVerdictTest() {
        for (auto [id, type] : {std::pair("9001", "1"), {"9010", "5"}, {"9020", "3"}}) {
            auto* pack = make<GoldExchangeItem>();
            pack->id = id;
            pack->type = type;
            state().goldExchangeList[id] = pack;
        }
        state().monthCardList["9010"] = make<MonthCardInfo>(parseJsonDictionary(R"({"itemId": "9010"})"));
    }
    ~PurchaseVerdictTest() override { PlayerObjects::purge(); }

    static bool take(std::string_view verdict) { return CCCommonUtils::payParseData(parseJsonDictionary(verdict)); }
    Journal::Names takeNews() { return posted.take({"repay.pay.one", "pay_return", "GoldExchange.Change"}); }
};

TEST_F(PurchaseVerdictTest, OnlyASuccessChangesAnything) {
    player().payTotal = 7;
    // The flag is what payParseData returns: true for statuses 1 and 2, false for status 3 and for
    // no status at all. The last two bring a payTotal of 90, which must not replace the 7.
    for (auto [verdict, isKnown] : {std::pair(R"({"status": "1", "orderId": "a"})", true),
                                    {R"({"status": "2"})", true},
                                    {R"({"status": "3", "payTotal": "90"})", false},
                                    {R"({"payTotal": "90", "itemId": "9020"})", false}}) {
        EXPECT_EQ(take(verdict), isKnown) << verdict;
        EXPECT_EQ(player().payTotal, 7);
        EXPECT_FALSE(state().goldExchangeList["9020"]->bought);
    }
    EXPECT_THAT(takeNews(), ElementsAre());
}

TEST_F(PurchaseVerdictTest, ABoughtPackMakesWayForTheNext) {
    // Pack 9021 is not in the list beforehand, so its price can only have come from the exchange
    // entry.
    EXPECT_TRUE(take(
        R"({"status": "0", "payTotal": "500", "itemId": "9020", "exchange": {"id": "9021", "type": "3", "price": "9.99"}})"));
    EXPECT_EQ(player().payTotal, 500);
    EXPECT_TRUE(state().goldExchangeList["9020"]->bought);
    EXPECT_EQ(state().goldExchangeList["9021"]->price, "9.99");
    EXPECT_THAT(takeNews(), ElementsAre("repay.pay.one", "pay_return", "GoldExchange.Change"));

    EXPECT_TRUE(take(R"({"status": "0", "payTotal": "900", "itemId": "9010"})"));
    EXPECT_TRUE(state().monthCardList["9010"]->getBuy());
    EXPECT_THAT(takeNews(), ElementsAre("pay_return", "GoldExchange.Change")) << "the first purchase was before";
}

TEST_F(PurchaseVerdictTest, AGiftIsNotThePlayersOwn) {
    // Without exchangegift this verdict would mark both the pack and its month card, as the test
    // above shows for the card.
    take(R"({"status": "0", "payTotal": "500", "itemId": "9010", "exchangegift": "1"})");
    EXPECT_FALSE(state().goldExchangeList["9010"]->bought);
    EXPECT_FALSE(state().monthCardList["9010"]->getBuy());
}

}  // namespace
