/*
 * Checks which goods are listed for a kind and how an item is named, using small tables made for
 * the purpose and a castle of level 10.
 */
#include "game/base/text/Strings.h"
#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace CCCommonUtils;

namespace {

class ItemsTest : public StateTest {
protected:
    // The castle's level is the bar for the rows' lv: 10 is still open, 11 is not.
    ItemsTest() {
        auto& castle = state().imperialInfo[BuildingKey::castle];
        castle.type = BuildingType::Main;
        castle.level = 10;
    }

    TestTables tables{R"(<Group id="goods">
                           <ItemSpec id="1" type="4" type2="7" lv="1" order_num="2"/>
                           <ItemSpec id="2" type="4" type2="7" lv="10" order_num="9"/>
                           <ItemSpec id="3" type="4" type2="7" lv="11" order_num="5"/>
                           <ItemSpec id="4" type="4" type2="8" lv="1" order_num="5"/>
                           <ItemSpec id="5" type="3" type2="7" lv="1" order_num="5" name="wood" para="25000"/>
                         </Group>
                         <Group id="army"><ItemSpec id="6" type="3" name="pikeman" para="25000"/></Group>)",
                      "wood={0} wood\npikeman=Pikeman\n"};
};

// Rows 3, 4 and 5 each miss one condition: level, type2 and type. The rest come with the highest
// order_num first, and an unknown kind gives an empty array, not null.
TEST_F(ItemsTest, ListsTheOpenItemsOfAKind) {
    std::vector<int> ids;
    for (auto& row : *getTypeArray(7)) ids.push_back(castDict(row)->integer("id"));
    EXPECT_THAT(ids, testing::ElementsAre(2, 1));
    EXPECT_EQ(getTypeArray(9)->size(), 0u);
}

// Rows 5 and 6 share type and para, yet the amount goes into the name of the goods alone. An id in
// no table has an empty name.
TEST_F(ItemsTest, ResourcesAreNamedWithTheirAmount) {
    EXPECT_EQ(getNameById("5"), "25,000 wood");
    EXPECT_EQ(getNameById("6"), "Pikeman");
    EXPECT_EQ(getNameById("7"), "");
}

}  // namespace
