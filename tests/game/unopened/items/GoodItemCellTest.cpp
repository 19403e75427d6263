/*
 * Checks where an item's cell puts its explanation, and what its labels show.
 */
#include "game/unopened/items/GoodItemCell.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

using GoodItemCellTest = WidgetTest;

TEST_F(GoodItemCellTest, AnItemExplainsItselfBesideItsPicture) {
    auto* cell = GoodItemCell::create("-1", 3);
    ASSERT_TRUE(cell);
    cell->setPosition(200, 100);
    scene->addChild(cell);
    EXPECT_EQ(cell->GetPosByTouchType(), Vec2(100, 150));
    cell->setPosition(201, 100);
    // One step further right, from 200 to 201, moves the place from 100 to -149, so the
    // explanation changes sides between the two.
    EXPECT_EQ(cell->GetPosByTouchType(), Vec2(-149, 150));
    cell->setTouchTypePos(1);
    EXPECT_EQ(cell->GetPosByTouchType(), Vec2());
    EXPECT_EQ(cell->find<Label>("Text_1")->getString(), "×3");
    EXPECT_FALSE(cell->findNode("Text_name")->isVisible());
}

}  // namespace
