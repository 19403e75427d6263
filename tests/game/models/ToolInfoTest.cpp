/*
 * Item records given as plain text fields become ToolInfo, ToolRewardInfo and MerchantToolInfo
 * objects, whose fields are compared with worked values. Most tests need nothing but recordOf;
 * those about names and crystals set up TestTables first, because the texts are put together from
 * its entries. The count test also goes through the shared tools().m_newGoods and the posted news,
 * so the order of its steps matters.
 */
#include "game/equipment/News.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/Records.h"
#include "tests/game/app/Journal.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

TEST(ToolInfo, TakesItsParametersApart) {
    struct Case {
        const char* para;
        const char* third;
        const char* activity;
        int64_t seconds;
    };
    // The number of parts decides what they mean: the second is the activity only if there are
    // exactly two, and the third fills para3 only if there are exactly three. The seconds come
    // from the third part even when a fourth follows, so "1;2;3;4" gives 3.
    for (auto& [para, third, activity, seconds] :
         {Case{"0;0;3600", "3600", "", 3600}, Case{"a;1020", "", "1020", 0}, Case{"a;1020;3", "3", "", 3},
          Case{"1;2;3;4", "", "", 3}, Case{"", "", "", 0}}) {
        SCOPED_TRACE(para);
        ToolInfo item(recordOf({{"para", para}}));
        EXPECT_EQ(item.para3, third);
        EXPECT_EQ(item.getActId(), activity);
        EXPECT_EQ(item.getSpeedUpSeconds(), seconds);
    }
}

TEST(ToolInfo, ReadsItsRow) {
    // Two parts are too few for make, so make1 stays at -1.
    ToolInfo plain(recordOf({{"make", "1|600"}, {"is_gift", "2"}}));
    EXPECT_EQ(plain.make1, -1);
    EXPECT_EQ(plain.giftFlag, 1);
    ToolInfo gift(recordOf({{"make", "1|600|50"}, {"is_gift", "1"}, {"price", "12.7"}, {"price_hot", "0.5"}}));
    EXPECT_EQ(gift.make3, 50);
    EXPECT_EQ(gift.giftFlag, 0);
    EXPECT_EQ(gift.price, 12);
    EXPECT_EQ(gift.priceHot, 0.5);
}

TEST(ToolInfo, OnlyResourcesNameTheirAmount) {
    TestTables tables("", "wood={0} wood\n");
    struct Case {
        const char *type, *para, *name;
    };
    for (auto& [type, para, name] :
         {Case{"3", "1234567", "1,234,567 wood"}, Case{"3", "-1500", "{0} wood"}, Case{"2", "1500", "{0} wood"}})
        EXPECT_EQ(ToolInfo(recordOf({{"type", type}, {"para", para}, {"name", "wood"}})).getName(), name) << para;
}

TEST(ToolInfo, BetterCrystalsSayMore) {
    TestTables tables(R"(<Group id="c"><ItemSpec id="77" show1="food|march|build" num1="2|3|4"/></Group>)",
                      "food=Food\nmarch=March\nbuild=Build\n111655=Hidden \n");
    // show1 and num1 pair up by place: color 1 shows the first pair, 3 the first two and 5 all
    // three.
    const std::pair<const char*, const char*> cases[] = {
        {"1", "Food +2%\n"},
        {"3", "Food +2%\nHidden ???\nMarch +3%\n"},
        {"5", "Food +2%\nHidden ???\nMarch +3%\nHidden ???\nBuild +4%"},
    };
    for (auto& [color, text] : cases)
        EXPECT_EQ(ToolInfo(recordOf({{"type", "9"}, {"para", "77"}, {"color", color}, {"description", "x"}})).description, text);
    EXPECT_EQ(ToolInfo(recordOf({{"type", "9"}, {"description", "x"}})).description, "x");
}

TEST(ToolInfo, AGrowingCountIsNewInTheBag) {
    Newsreader posted;
    auto& isNew = tools().m_newGoods;
    ToolInfo item(recordOf({{"id", "200201"}})), material(recordOf({{"id", "202011"}}));
    item.setCNT(2);
    item.setCNT(3);
    material.setCNT(5);
    EXPECT_EQ(isNew, std::vector{200201});
    // Setting 3 again still posts belongingsChanged, hence five posts for five calls. The -5 is
    // kept as 0.
    item.setCNT(3);
    item.setCNT(-5);
    EXPECT_EQ(item.getCNT(), 0);
    EXPECT_TRUE(isNew.empty());
    EXPECT_EQ(posted.count(News::belongingsChanged), 5);
    EXPECT_EQ(posted.count(News::newGoodsCounted), 2);

    // A count that rises from 0 to 4 through the server's record does not make the item new, as a
    // rise through setCNT() does.
    item.SetInfoFromServer(recordOf({{"count", "4"}, {"uuid", "u"}, {"para1", "x"}, {"para3", "z"}}), true);
    EXPECT_EQ(item.getCNT(), 4);
    EXPECT_TRUE(isNew.empty());
    EXPECT_EQ(item.para3, "z");
    EXPECT_EQ(item.paras, (std::map<int, std::string>{{1, "x"}}));
}

TEST(ToolRewardInfo, ItemsComeWithTheirId) {
    // This is beyond a 32-bit int, so num has to be wider.
    auto* wood = recordOf({{"type", "0"}, {"value", "5000000000"}});
    EXPECT_EQ(ToolRewardInfo(wood).num, 5'000'000'000);
    auto* item = recordOf({{"type", "7"}});
    item->set("value", recordOf({{"id", "200201"}, {"num", "3"}}));
    EXPECT_EQ(ToolRewardInfo(item).itemId, 200201);
    EXPECT_EQ(ToolRewardInfo(item).num, 3);
    EXPECT_EQ(MerchantToolInfo(wood).type, 0);
    EXPECT_EQ(MerchantToolInfo(Dictionary::create()).type, 1);
}

}  // namespace
