/*
 * Drives a list of five rows with taps and drags and checks that it comes to rest with a row
 * exactly on the centre line. The fixture builds the touch area, the centre area and the list in
 * one scene and starts at row 2. Tests then send touches, let frames pass so that the movement can
 * end, and compare the selected row with the content offset.
 */
#include "engine/system/Clock.h"
#include "game/ui/lists/ScrollTableView.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

/// Five rows of 122; the centre line lies at 305.
class SnappingListTest : public WidgetTest {
protected:
    SnappingListTest() {
        Clock::shared().setWallTime(1'700'000'000'000);
        auto area = [&](float y, float height) {
            auto* node = Node::create();
            node->setContentSize({300, height});
            node->setPosition(200, y);
            scene->addChild(node);
            return node;
        };
        list->touchArea = area(305, 600);
        list->centreArea = area(305, 122);
        list->arcCentre = {0, 305};
        scene->addChild(list);
        list->showRow(2);
        frames(30);
    }
    // The clock is shared by the whole program, so the fixed time must not outlive the test.
    ~SnappingListTest() override { Clock::shared().followSystem(); }

    // The offset at which the selected row lies on the centre line: 305 for row 0, 305 - 244 = 61
    // for row 2, and -183 for row 4.
    float restingPlace() const { return 305 - 122 * float(list->getSelectedRow()); }

    ScrollTableView* list = ScrollTableView::create({400, 852}, 122, 5);
};

TEST_F(SnappingListTest, AlwaysRestsOnARow) {
    struct Case {
        const char* what;
        Vec2 from, to;
        int steps;  // frames of movement
        int row;
    };
    // Higher rows lie higher up, so dragging upwards brings a lower row to the centre. From row 2,
    // a slip of 25 springs back, 50 is enough for one row, and 245 is two rows of 122. A drag of
    // 540 would pass four rows but ends at row 0.
    const Case cases[] = {
        {"a tap in the middle", {200, 300}, {200, 300}, 1, 2},   {"a tap below", {200, 150}, {200, 150}, 1, 1},
        {"a tap above", {200, 450}, {200, 450}, 1, 3},           {"a small slip", {200, 300}, {200, 325}, 20, 2},
        {"a tap on the lowest row", {200, 70}, {200, 70}, 1, 0}, {"a short swipe", {200, 300}, {200, 350}, 20, 1},
        {"a short swipe down", {200, 300}, {200, 250}, 20, 3},   {"a long drag", {200, 100}, {200, 345}, 30, 0},
        {"a drag beyond the end", {200, 50}, {200, 590}, 30, 0}, {"a quick swipe", {200, 250}, {200, 390}, 2, 1},
    };
    for (auto& [what, from, to, steps, row] : cases) {
        SCOPED_TRACE(what);
        list->showRow(2);
        down(from);
        // The last step lands exactly on the end point, so up() adds no movement of its own.
        for (int i = 1; i <= steps; ++i) move(from + (to - from) * (float(i) / float(steps)));
        EXPECT_FALSE(list->isIdle());
        up(to);
        frames(60);
        EXPECT_TRUE(list->isIdle());
        EXPECT_EQ(list->getSelectedRow(), row);
        EXPECT_EQ(list->getContentOffset().y, restingPlace());
    }
}

TEST_F(SnappingListTest, EndsAtTheFirstAndLastRow) {
    list->showRow(4);
    list->moveOneCell(false);
    frames(30);
    EXPECT_EQ(list->getSelectedRow(), 4);
    list->showRow(0);
    // No frames pass after this call: a refused move must leave the list idle at once, not start a
    // movement that springs back.
    list->moveOneCell(true);
    EXPECT_EQ(list->getSelectedRow(), 0);
    EXPECT_TRUE(list->isIdle());
}

TEST_F(SnappingListTest, TakesTouchesOnlyInItsAreaAndNotTooSoon) {
    tap({380, 450});  // beside the area
    EXPECT_EQ(list->getSelectedRow(), 2);
    // Two taps above the centre would lead from row 2 to row 4 if both counted; resting on row 3
    // shows that the second was dropped.
    tap({200, 450});
    tap({200, 450});  // within 300 milliseconds
    frames(30);
    EXPECT_EQ(list->getSelectedRow(), 3);
    list->touchArea = nullptr;
    tap({200, 450});
    EXPECT_EQ(list->getSelectedRow(), 3);
}

}  // namespace
