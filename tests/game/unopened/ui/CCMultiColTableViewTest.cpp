/*
 * Fills a table of several columns with eight things and checks where they stand and which of them
 * answers a tap. EightThings is both data source and delegate: the table asks it for grids and
 * reports touches back to it. The third row has one empty place, which serves as the edge case in
 * both tests.
 */
#include "game/unopened/ui/lists/CCMultiColTableView.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

/// Eight things in rows of three.
struct EightThings : CCMultiColTableViewDataSource, CCMultiColTableViewDelegate {
    TableViewCell* gridAtIndex(TableView*, ssize_t index) override {
        // Three rows of three ask for nine grids; index 8 gets null and leaves its place empty.
        if (index >= 8) return nullptr;
        auto* grid = TableViewCell::create();
        grid->setContentSize({90, 110});  // smaller than its place
        return grid;
    }
    ssize_t numberOfCellsInTableView(TableView*) override { return 3; }
    ssize_t numberOfGridsInCell(TableView*) override { return 3; }
    Size gridSizeForTable(TableView*) override { return {100, 120}; }
    void gridTouched(TableView* table, TableViewCell* grid) override {
        // The index is read before the reload, which may throw the grid away. Reloading from
        // within the touch also makes sure that the table can bear it.
        touched.push_back(grid->getIdx());
        table->reloadData();
    }
    void scrollViewDidScroll(ScrollView*) override { ++scrolled; }

    std::vector<int> touched;
    int scrolled = 0;
};

class GridTest : public WidgetTest {
protected:
    GridTest() {
        table->setMultiColTableViewDelegate(&bag);
        scene->addChild(table);
    }
    /// Where a grid stands on the screen; (-1, -1) when it does not exist.
    Vec2 placeOf(int index) const {
        for (ssize_t row = 0; row < 3; ++row)
            for (auto& grid : table->cellAtIndex(row)->getChildren())
                if (static_cast<TableViewCell*>(grid.get())->getIdx() == index) return grid->toWorld({});
        return {-1, -1};
    }

    // Must be declared before the table, whose initialiser already takes its address.
    EightThings bag;
    CCMultiColTableView* table = CCMultiColTableView::create(&bag, {360, 360});
};

TEST_F(GridTest, FillsRowsInEveryDirection) {
    struct Case {
        ScrollDirection direction;
        TableFillOrder order;
        CCTableViewHorizontalFillOrder rows;
        Vec2 first, second, last;
    };
    using enum CCTableViewHorizontalFillOrder;
    // A place is 100 by 120 and the view 360 high. In the first case row 0 therefore stands at 360
    // - 120 = 240, and number 7 in row 2, column 1, at (100, 0). Backwards lays the rows from the
    // bottom up. Horizontally the "rows" become columns: number 7 is in the third, at x = 200, and
    // one place from the top or bottom, which is 120 both ways.
    const Case cases[] = {
        {ScrollDirection::Vertical, TableFillOrder::TopDown, Forwards, {0, 240}, {100, 240}, {100, 0}},
        {ScrollDirection::Vertical, TableFillOrder::TopDown, Backwards, {0, 0}, {100, 0}, {100, 240}},
        {ScrollDirection::Horizontal, TableFillOrder::TopDown, Forwards, {0, 240}, {0, 120}, {200, 120}},
        {ScrollDirection::Horizontal, TableFillOrder::BottomUp, Forwards, {0, 0}, {0, 120}, {200, 120}},
    };
    for (auto& expected : cases) {
        table->setDirection(expected.direction);
        table->setFillOrder(expected.order);
        table->setHorizontalFillOrder(expected.rows);
        table->reloadData();
        EXPECT_EQ(placeOf(0), expected.first);
        EXPECT_EQ(placeOf(1), expected.second);
        EXPECT_EQ(placeOf(7), expected.last);
        EXPECT_EQ(placeOf(8), Vec2(-1, -1));
    }
}

TEST_F(GridTest, TellsWhichGridWasTapped) {
    // Three rows need 360, so 160 can be scrolled. At first the upper row covers y from 80 to 200.
    table->setViewSize({360, 200});
    table->reloadData();
    tap({150, 150});              // the second of the first row
    // The grid is 90 wide and ends at 190, its place at 200: the gap does not count as a touch.
    tap({195, 150});              // between two
    tap({350, 150});              // beside them
    drag({150, 20}, {150, 195});  // to the end
    EXPECT_GT(bag.scrolled, 0);
    // At the end the third row covers y from 0 to 120, so this is number 6.
    tap({50, 60});
    // Scrolled again, because the tap has reloaded the table.
    drag({150, 20}, {150, 195});
    tap({250, 60});  // an empty place
    EXPECT_EQ(bag.touched, (std::vector<int>{1, 6}));
}

}  // namespace
