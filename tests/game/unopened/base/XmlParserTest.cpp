/*
 * Checks how CCXMLParser finds items by id and gathers them in groups.
 */
#include "game/unopened/base/CCXMLParser.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

TEST(CCXMLParserTest, ItemsOfAnyDepthBelongToTheGroupThatBeganLast) {
    Ref<CCXMLParser> parser = make<CCXMLParser>();
    ASSERT_TRUE(parser->initWithString(R"(<table id="root"><Item id="1" name="a &amp; b"/>
        <Group title="rooms"><Item id="3"><Part id="2"/></Item><Note/></Group><Item id="4"/></table>)"));
    EXPECT_EQ(parser->getObjectByKey("1")->text("name"), "a & b");
    EXPECT_TRUE(parser->getObjectByKey("root")->empty());
    // Item 2 lies inside item 3 and counts all the same. Item 4 stands after the closed group, but
    // no other has begun since.
    EXPECT_THAT(parser->getGroupByKey("rooms")->keys(), ElementsAre("3", "2", "4"));
    EXPECT_FALSE(parser->initWithString("<table><Group"));
}
