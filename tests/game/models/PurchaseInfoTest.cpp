/*
 * Builds gold packs and month cards from server replies and checks the values derived from them.
 * Packs depend on shared state, namely the world time and the store id, so both are set before a
 * pack is made. The month card is followed step by step, since each call depends on the one
 * before.
 */
#include "engine/system/Json.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

class PurchaseInfoTest : public StateTest {
protected:
    static GoldExchangeItem pack(const char* reply) { return GoldExchangeItem(parseJsonDictionary(reply)); }
};

TEST_F(PurchaseInfoTest, LimitedSalesRunOnce) {
    // The second argument is the shift of the game clock in hours: an end of 5000 milliseconds
    // becomes 5 seconds plus 3600. A start before zero becomes 0, and type 3 drops the running
    // time that type 1 keeps.
    state().setWorldTime(1'000'000, 1);
    auto sale = pack(R"({"type": "3", "time": "24", "start": "-5000", "end": "5000"})");
    EXPECT_EQ(sale.time, 0);
    EXPECT_EQ(sale.start, 0);
    EXPECT_EQ(sale.end, 5 + 3600);
    EXPECT_EQ(sale.popup_image, "1");
    EXPECT_EQ(pack(R"({"type": "1", "time": "24"})").time, 24);
}

TEST_F(PurchaseInfoTest, SomeStoresSendPacksByMail) {
    constexpr auto reply =
        R"({"id": "9001", "type": "1", "gold_doller": "500", "price": "5.99", "bought": "1", "send_mail": "yes", "equipment": "7;1"})";
    constexpr auto text = "9001,1,500,,,,,,5.99,,,0,0,0,1,0,5,0,1,7;1";
    // For the first two stores the mail flag stays off although the reply says "yes", and the
    // written row then lacks its last ",1".
    const std::pair<const char*, bool> cases[] = {{"cn1", false}, {"ovrinTelvo", false}, {"AppStore", true}};
    for (auto& [store, sends] : cases) {
        state().analyticID = store;
        EXPECT_EQ(pack(reply).sendMail, sends) << store;
        EXPECT_EQ(pack(reply).toString(), std::string(text) + (sends ? ",1" : "")) << store;
    }
    EXPECT_FALSE(pack(R"({"send_mail": ""})").sendMail);
}

TEST_F(PurchaseInfoTest, AMonthCardGivesARewardADayUntilItEnds) {
    // The card starts at 28 of 30. The first addTime makes it 29 and opens a reward; the next
    // would reach 30, so it returns false and the card no longer counts as bought.
    Ref<MonthCardInfo> card = make<MonthCardInfo>(parseJsonDictionary(
        R"({"itemId": "9010", "times": "28", "count": "30", "available": "1", "accepted": "0", "reward": [{"type": 5}]})"));
    EXPECT_TRUE(card->isAlreadyReward());
    EXPECT_TRUE(card->addTime());
    EXPECT_FALSE(card->isAlreadyReward());
    card->buyCard();
    EXPECT_EQ(card->getTimes(), 29);
    EXPECT_TRUE(card->resetCard());
    EXPECT_TRUE(card->isAlreadyReward());

    EXPECT_FALSE(card->addTime());
    EXPECT_FALSE(card->getBuy());
    EXPECT_FALSE(card->resetCard());
    card->buyCard();
    EXPECT_TRUE(card->canReward());

    // A reply without count and reward must leave both as they were.
    card->setServerInfo(parseJsonDictionary(R"({"itemId": "9010", "available": "1"})"));
    EXPECT_EQ(card->getCount(), 30);
    EXPECT_EQ(card->reward->size(), 1u);
}

}  // namespace
