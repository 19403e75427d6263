/*
 * Checks how a table places, reuses, reloads and touches its rows, with a source that records what
 * it is asked for. Rows serves as both source and delegate: a test fills `sizes`, tells the table
 * to reload, and then looks at the cells, the recorded indices and the touches. The source has to
 * change before the table is told, since the table reads the counts and sizes back from it. Rows
 * out of sight have no cell, so a place can be asked for just while its row is visible.
 */
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/TableView.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

/// Rows by their heights, counted as they are made.
struct Rows : TableViewDataSource, TableViewDelegate {
    ssize_t numberOfCellsInTableView(TableView*) override { return ssize_t(sizes.size()); }
    // The same number serves as width and height, so one list of sizes fits both directions.
    Size tableCellSizeForIndex(TableView*, ssize_t index) override { return {sizes[size_t(index)], sizes[size_t(index)]}; }
    TableViewCell* tableCellAtIndex(TableView* table, ssize_t index) override {
        asked.push_back(index);
        // Dequeued even for the missing row, so that a cell may be taken and then not handed back.
        auto* cell = table->dequeueCell();
        if (index == missing) return nullptr;
        if (cell) return cell;
        ++made;
        return TableViewCell::create();
    }
    void tableCellTouched(TableView* table, TableViewCell* cell) override {
        touched.push_back(cell->getIdx());
        if (onTouched) onTouched(table);
    }

    std::vector<float> sizes;
    ssize_t missing = -1;
    int made = 0;
    std::vector<ssize_t> asked;
    std::vector<int> touched;
    std::function<void(TableView*)> onTouched;
};

class TableViewTest : public WidgetTest {
protected:
    TableViewTest() {
        table->setTableDelegate(&rows);
        scene->addChild(table);
    }
    /// The lower left corner of a row as the player sees it.
    Vec2 placeOf(ssize_t index) const { return table->cellAtIndex(index)->toWorld({}); }

    // Stands before the table, so that it is already constructed when the table is created with
    // its address.
    Rows rows;
    TableView* table = TableView::create(&rows, {200, 200});
};

TEST_F(TableViewTest, PlacesRowsOfAnySizeInEachDirection) {
    struct Case {
        ScrollDirection direction;
        TableFillOrder order;
        Vec2 first, last;
    };
    const Case cases[] = {
        {ScrollDirection::Vertical, TableFillOrder::TopDown, {0, 150}, {0, 50}},
        {ScrollDirection::Vertical, TableFillOrder::BottomUp, {0, 50}, {0, 120}},
        {ScrollDirection::Horizontal, TableFillOrder::TopDown, {0, 0}, {70, 0}},
    };
    // Together 150 in a view of 200. From the top down, the first row stands at 200 - 50 = 150 and
    // the last at 200 - 150 = 50. From the bottom up the content still hangs at the top, so it
    // starts at 50 and the last row stands at 50 + 70 = 120. The row of size 0 gets no cell.
    rows.sizes = {50, 0, 20, 80};
    for (auto& [direction, order, first, last] : cases) {
        table->setDirection(direction);
        table->setFillOrder(order);
        table->reloadData();
        EXPECT_EQ(placeOf(0), first);
        EXPECT_EQ(placeOf(3), last);
        EXPECT_EQ(table->cellAtIndex(1), nullptr);
    }
}

TEST_F(TableViewTest, OnlyVisibleRowsExistAmongTenThousand) {
    rows.sizes.assign(10'000, 50);
    table->reloadData();
    EXPECT_EQ(rows.asked, (std::vector<ssize_t>{0, 1, 2, 3}));
    // Steps of 33 don't match the rows of 50, so the view often cuts through two of them and shows
    // five, as 17 + 150 + 33 = 200. A few cells must do for the whole way.
    for (float y = table->minContainerOffset().y; y < 0; y += 33) table->setContentOffset({0, y});
    table->setContentOffset({});
    EXPECT_LE(rows.made, 6);
    EXPECT_EQ(table->cellAtIndex(0), nullptr);
    EXPECT_EQ(placeOf(9'999), Vec2{});
    EXPECT_LE(table->getContainer()->getChildrenCount(), 6u);
}

TEST_F(TableViewTest, AMissingRowLeavesItsPlaceEmptyAndIsAskedForOnce) {
    rows.sizes.assign(4, 50);
    rows.missing = 1;
    table->reloadData();
    table->reloadData();  // the row dequeued in vain is not lost
    // The second reload has three cells to reuse for three rows. Had the one dequeued for row 1
    // been lost, a fourth would have been made.
    EXPECT_EQ(rows.made, 3);
    rows.asked.clear();
    // A shift by 10 leaves all four rows in sight, so the source is not asked again, not even for
    // the missing one.
    table->setContentOffset({0, 10});
    table->setContentOffset({0, 0});
    EXPECT_TRUE(rows.asked.empty());
    EXPECT_EQ(table->cellAtIndex(1), nullptr);
    EXPECT_EQ(placeOf(2), (Vec2{0, 50}));
    tap({100, 125});
    tap({100, 75});
    EXPECT_EQ(rows.touched, std::vector{2});
}

TEST_F(TableViewTest, ReloadsWithinARowsOwnTouch) {
    rows.sizes.assign(20, 50);
    table->reloadData();
    rows.onTouched = [&](TableView* table) {
        // The rows shrink to two while the table is still reporting a touch on row 3.
        rows.sizes.resize(2);
        table->reloadData();
    };
    tap({100, 25});
    EXPECT_EQ(rows.touched, std::vector{3});
    EXPECT_EQ(table->cellAtIndex(3), nullptr);
    rows.onTouched = [](TableView* table) { table->removeFromParent(); };
    tap({100, 175});
    // The first tap took the table out of the scene, so this one reaches no row.
    tap({100, 175});
    EXPECT_EQ(rows.touched, (std::vector{3, 0}));
}

TEST_F(TableViewTest, StaysInPlaceWhileItsContentChanges) {
    rows.sizes.assign(20, 50);
    table->reloadData();
    table->setContentOffset({0, -600});  // row 4 at the top
    auto* cell = table->cellAtIndex(5);
    EXPECT_EQ(placeOf(4).y, 150);

    rows.sizes.push_back(50);
    table->reloadDataInPlace();
    // Content that grows by 50 at its end pushes row 4 up by 50, and the offset has to make up for
    // that.
    EXPECT_EQ(placeOf(4).y, 150);
    EXPECT_EQ(table->cellAtIndex(5), cell);  // which need not change

    rows.sizes.pop_back();
    table->removeCellAtIndex(4);
    // With row 4 gone, the cell of the old row 5 moves up by one index and is kept, not made anew.
    EXPECT_EQ(table->cellAtIndex(4), cell);
    EXPECT_EQ(placeOf(4).y, 150);
    table->insertCellAtIndex(4);  // nothing new in the source: the last row is dropped
    EXPECT_EQ(table->cellAtIndex(5), cell);

    rows.sizes.resize(5);
    table->reloadDataInPlace();
    // Five rows are 250 high, and row 4 is now the last. It can't stay at the top, as there is
    // nothing below it to fill the view.
    EXPECT_EQ(placeOf(4), Vec2{});
    rows.sizes.clear();
    table->reloadDataInPlace();
    EXPECT_EQ(table->cellAtIndex(0), nullptr);
    EXPECT_EQ(table->indexFromOffset({0, 0}), -1);
}

TEST_F(TableViewTest, AButtonInARowKeepsItsTapUnlessItShares) {
    rows.sizes.assign(20, 50);
    table->reloadData();
    int pressed = 0;
    auto* button = ControlButton::create();
    button->setContentSize({100, 50});
    button->setPosition(50, 25);
    button->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object*, ControlEvent) { ++pressed; });
    table->cellAtIndex(1)->addChild(button);
    tap({50, 125});
    EXPECT_EQ(std::pair(pressed, rows.touched.size()), std::pair(1, size_t(0)));
    button->setSwallowsTouches(false);
    // The button covers the left part of row 1, from 100 to 150 in the window. Now that it shares,
    // one tap counts for both.
    tap({50, 125});
    EXPECT_EQ(std::pair(pressed, rows.touched.size()), std::pair(2, size_t(1)));
}

/// A row that slides sideways under the finger and leaves other ways to the list.
TEST_F(TableViewTest, ARowMayKeepAFingerAndHandItBack) {
    rows.sizes.assign(20, 50);
    table->reloadData();
    table->setSwallowsTouches(false);
    auto* row = table->cellAtIndex(1);
    auto* listener = TouchListener::create();
    // A finger that comes down while the table is already moving is left to the table.
    listener->onBegan = [&](Touch*) { return !table->isTouchMoved(); };
    listener->onMoved = [&](Touch* touch) {
        Vec2 way = touch->getLocation() - touch->getStartLocation();
        // Disabling the table in the middle of a touch keeps it from scrolling while the row has
        // the finger.
        if (std::abs(way.x) > std::abs(way.y)) table->setTouchEnabled(false);
    };
    listener->onEnded = [&](Touch* touch) {
        // Enabled again before the end of the touch is handed on. Without this the table would
        // ignore later drags.
        table->setTouchEnabled(true);
        table->onTouchEnded(touch);
    };
    EventDispatcher::shared().addListener(listener, row);

    float before = table->getContentOffset().y;
    drag({150, 125}, {50, 150});
    frames(60);
    EXPECT_EQ(table->getContentOffset().y, before);
    EXPECT_TRUE(rows.touched.empty());
    drag({150, 50}, {150, 150});
    frames(60);
    EXPECT_NEAR(table->getContentOffset().y, before + 100 - ScrollView::deadZone, 0.1);
    tap({100, 100});
    EXPECT_EQ(rows.touched.size(), 1u);
}

}  // namespace
