/*
 * Puts a grid list on top of a table that knows nothing but rows. The table is its own data source
 * and delegate: it answers the base class with whole rows, builds each from the grids of
 * `m_multiDataSource`, and passes taps and scrolling on to `m_multiDelegate`. Grid indexes run
 * through all rows, so a row starts at its number times the grids in a row.
 */
#include "game/unopened/ui/lists/CCMultiColTableView.h"

#include "game/ui/popups/ModelLayer.h"

using namespace engine;

CCMultiColTableView* CCMultiColTableView::create(CCMultiColTableViewDataSource* source, Size viewSize, Node* container) {
    auto* table = make<CCMultiColTableView>();
    if (container) table->setContainer(container);
    table->setViewSize(viewSize);
    table->setMultiTableViewDataSource(source);
    return table;
}

CCMultiColTableView::CCMultiColTableView() {
    setDataSource(this);
    setTableDelegate(this);
}

void CCMultiColTableView::setMultiTableViewDataSource(CCMultiColTableViewDataSource* source) {
    m_multiDataSource = source;
    // The base class keeps asking this table, which passes the questions on to the new source.
    setDataSource(this);  // asks for everything anew if anything is shown
}

ssize_t CCMultiColTableView::numberOfCellsInTableView(TableView*) {
    return m_multiDataSource ? m_multiDataSource->numberOfCellsInTableView(this) : 0;
}

// Three grids of 100 x 80 make a row of 300 x 80, or of 100 x 240 if the table scrolls sideways.
Size CCMultiColTableView::cellSizeForTable(TableView*) {
    if (!m_multiDataSource) return {};
    Size grid = m_multiDataSource->gridSizeForTable(this);
    float columns = float(m_multiDataSource->numberOfGridsInCell(this));
    bool sideways = getDirection() == ScrollDirection::Horizontal;
    return sideways ? Size{grid.width, grid.height * columns} : Size{grid.width * columns, grid.height};
}

// Uses the source without a check: without one the table has 0 rows, and so no index to ask for.
// The source is asked for full rows, so with 7 things in rows of 3 it must answer null for 7 and
// 8.
TableViewCell* CCMultiColTableView::tableCellAtIndex(TableView*, ssize_t index) {
    auto* row = dequeueCell();
    // A used row still holds the grids of its former index.
    if (row) row->removeAllChildren();
    else row = TableViewCell::create();
    row->setContentSize(cellSizeForTable(this));

    bool backwards = m_horizontalFillOrder == CCTableViewHorizontalFillOrder::Backwards;
    ssize_t columns = m_multiDataSource->numberOfGridsInCell(this);
    // Backwards turns round the rows but not the grids within them: with 5 rows of 3, row 0 starts
    // at grid 12 and goes on with 13 and 14.
    ssize_t first = columns * (backwards ? numberOfCellsInTableView(this) - index - 1 : index);
    for (ssize_t column = 0; column < columns; ++column) {
        auto* grid = m_multiDataSource->gridAtIndex(this, first + column);
        if (!grid) continue;
        // The grid carries its index over all rows, so a delegate can tell from it what was
        // tapped.
        grid->setIdx(int(first + column));
        grid->setAnchorPoint({});
        grid->setPosition(placeInRow(column, grid->getPlacementOffset()));
        row->addChild(grid);
    }
    return row;
}

Vec2 CCMultiColTableView::placeInRow(ssize_t column, int offset) {
    Size grid = m_multiDataSource->gridSizeForTable(this);
    if (getDirection() != ScrollDirection::Horizontal) return {grid.width * float(column), float(offset)};
    // Heights count from the bottom, so the order is reversed to put the first grid on top: of
    // three that are 80 high, column 0 goes to 160.
    if (getFillOrder() == TableFillOrder::TopDown) column = m_multiDataSource->numberOfGridsInCell(this) - 1 - column;
    return {0, float(offset) + grid.height * float(column)};
}

void CCMultiColTableView::onTouchEnded(Touch* touch) {
    // `tableCellTouched` gets a row but no touch, so the touch has to be stored before the base
    // class handles it.
    m_lastTouch = touch;
    TableView::onTouchEnded(touch);
}

void CCMultiColTableView::tableCellTouched(TableView*, TableViewCell* row) {
    auto grids = row->getChildren();  // a handler may reload the table
    for (auto& grid : grids) {
        if (!grid->isVisible() || !isTouchInside(grid, m_lastTouch)) continue;
        // The cast relies on `tableCellAtIndex`, which puts nothing but grids into a row.
        m_multiDelegate.call(&CCMultiColTableViewDelegate::gridTouched, this, static_cast<TableViewCell*>(grid.get()));
    }
}

void CCMultiColTableView::tableCellWillRecycle(TableView*, TableViewCell* row) {
    m_multiDelegate.call(&CCMultiColTableViewDelegate::tableCellWillRecycle, this, row);
}

void CCMultiColTableView::scrollViewDidScroll(ScrollView*) {
    m_multiDelegate.call(&CCMultiColTableViewDelegate::scrollViewDidScroll, this);
}
