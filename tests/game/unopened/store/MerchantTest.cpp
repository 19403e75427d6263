/*
 * Visits the merchant and deals with him by tapping prices and button texts. Prices are read from
 * the goods held by tools(), which the view shows too, so the stories do not depend on what the
 * server chose.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/GoldStore.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "tests/game/app/Story.h"

using testing::Contains;

namespace {

using MerchantTest = Story;

TEST_F(MerchantTest, SellsAGood) {
    open(MerchantView::create());
    tapText(CC_CMDITOA(tools().m_merchantGoods.at(0).price));
    tapText(textFor(Text::buyGoods));
    EXPECT_EQ(sent.count("hot.item.v2.buy"), 1);
    EXPECT_TRUE(tools().getMerchante_animation()) << "its row turns over to the next good";
}

TEST_F(MerchantTest, NamesShardsAsAPrice) {
    // The price type 8 must come out in words, as "20 Shards".
    answerWith("hot.item.v2.get", R"({"bestItem": {"goodsId": "200201;1", "price": 20, "priceType": 8}})");
    open(MerchantView::create());
    EXPECT_THAT(screen(), Contains("20 Shards"));
}

TEST_F(MerchantTest, SellsNothingUntilHisNewGoodsHaveTurnedUp) {
    auto& goods = tools().m_merchantGoods;
    open(MerchantView::create());
    // Kept as text, because goods is a reference and will show the new goods once they have
    // arrived.
    auto oldPrice = CC_CMDITOA(goods.at(2).price);

    tapText(textFor(Text::freeOfCharge));
    ASSERT_EQ(sent.count("hot.item.refresh"), 1);
    // Tapped while the rows are still turning: the old price must not open the question whether to
    // buy. After pass(3) the new price does.
    tapText(oldPrice);
    EXPECT_THAT(screen(), testing::Not(Contains(textFor(Text::buyGoods))));

    pass(3);
    tapText(CC_CMDITOA(goods.at(2).price));
    EXPECT_THAT(screen(), Contains(textFor(Text::buyGoods)));
}

TEST_F(MerchantTest, WhoeverThinksAboutOtherGoodsUntilMidnightKeepsTheNewDaysGoods) {
    auto* merchant = open(MerchantView::create());
    tapText(textFor(Text::freeOfCharge));
    pass(3);
    // The free exchange is used up, so this one costs something and asks first.
    tapText(CC_CMDITOA(tools().m_merchantRefreshCost));
    ASSERT_THAT(screen(), Contains(textFor(Text::askForOtherGoods)));
    // Midnight comes while the question is open. It has to close by itself, leaving the merchant
    // in front and the count of exchanges at 1.
    skip(double(state().getTomorrowTime() - unixTime()));
    settle();
    EXPECT_EQ(front(), merchant);
    EXPECT_EQ(sent.count("hot.item.refresh"), 1);
}

}  // namespace
