/*
 * Shows a long list with cells for just the rows in view. Loading sums the row sizes into
 * m_starts, which placing, hit testing and scrolling then use. Scrolling leads to showVisibleRows,
 * which recycles rows that left the view, asks the source for new ones and detaches what is left
 * over. A cell thus goes from m_shown to m_free, through dequeueCell to m_lent, and back to
 * m_shown. While the source is being asked, m_asking puts off a reload until a later drawing.
 */
#include "engine/widgets/TableView.h"

namespace engine {

TableView* TableView::create(TableViewDataSource* source, Size viewSize) {
    auto* table = make<TableView>();
    table->setViewSize(viewSize);
    table->setDataSource(source);
    return table;
}

TableView::TableView() { ScrollView::setDirection(ScrollDirection::Vertical); }

TableView::~TableView() {
    for (auto& cell : m_free) cell->cleanup();
}

void TableView::setDataSource(TableViewDataSource* source) {
    m_source = source;
    if (m_loaded) reloadData();
}

void TableView::setTableDelegate(TableViewDelegate* delegate) {
    m_tableDelegate = delegate;
    setDelegate(delegate);
}

void TableView::setFillOrder(TableFillOrder order) {
    if (order == m_fillOrder) return;
    m_fillOrder = order;
    if (m_loaded) reloadData();
}

void TableView::setDirection(ScrollDirection direction) {
    if (direction == getDirection()) return;
    ScrollView::setDirection(direction);
    if (m_loaded) reloadData();
}

void TableView::setContentSize(Size size) {
    if (size == getContentSize()) return;
    // Has to be worked out before the base class stores the new size.
    float grown = size.height - getContentSize().height;
    ScrollView::setContentSize(size);
    if (!m_loaded) return;
    setContainerSize(isHorizontal() ? Size{length(), size.height} : Size{size.width, length()});
    if (!isHorizontal()) shiftContent({0, grown});  // the same rows stay at the top
    showVisibleRows();
}

// Container places count upwards, so a top-down table turns them round: with a length of 300, y
// 280 is a distance of 20.
float TableView::distanceOf(Vec2 place) const {
    if (isHorizontal()) return place.x;
    return m_fillOrder == TableFillOrder::BottomUp ? place.y : length() - place.y;
}

// Finds the last row that begins at or before the place, which passes over rows of size 0: with
// starts 0, 50, 50, 130 a distance of 50 gives row 2, not row 1. The far end belongs to no row.
ssize_t TableView::indexFromOffset(Vec2 place) const {
    float distance = distanceOf(place);
    if (distance < 0 || distance >= length()) return -1;
    return std::upper_bound(m_starts.begin(), m_starts.end(), distance) - m_starts.begin() - 1;
}

/// Whether the source is being asked for rows: what it wants changed meanwhile is done at the next drawing.
bool TableView::postponeWhileAsking() {
    if (!m_asking) return false;
    // It is visit that sees this and calls reloadData, so even a postponed insertion or removal
    // takes the table back to its beginning.
    m_loaded = false;
    markChanged();
    return true;
}

void TableView::measure() {
    auto kept = m_source.keep();
    ssize_t count = m_source ? std::max<ssize_t>(0, m_source->numberOfCellsInTableView(this)) : 0;
    m_starts.assign(1, 0);
    m_starts.reserve(size_t(count) + 1);
    for (ssize_t i = 0; i < count; ++i) {
        Size size = m_source->tableCellSizeForIndex(this, i);
        // Sizes below 0 count as 0, because the binary searches need m_starts sorted. Sizes 50, 0
        // and 80 give 0, 50, 50, 130.
        m_starts.push_back(m_starts.back() + std::max(0.f, isHorizontal() ? size.width : size.height));
    }
    Size view = getViewSize();
    setContainerSize(isHorizontal() ? Size{length(), view.height} : Size{view.width, length()});
}

void TableView::reloadData() {
    if (postponeWhileAsking()) return;
    Ref<TableView> kept = this;
    m_loaded = true;
    recycleAll();
    measure();
    setContentOffset({0, isHorizontal() ? 0 : minContainerOffset().y});
    showVisibleRows();
}

TableViewCell* TableView::cellAtIndex(ssize_t index) const {
    auto found = m_shown.find(index);
    return found == m_shown.end() ? nullptr : found->second.get();
}

// A top-down row is placed by where it ends, since its position is its lower left corner: with
// starts 0, 50, 130, row 0 stands at 130 - 50 = 80 and reaches up to 130.
void TableView::placeRow(ssize_t index, TableViewCell* cell) {
    cell->m_index = int(index);
    cell->setAnchorPoint({});
    if (isHorizontal()) cell->setPosition(m_starts[size_t(index)], 0);
    else if (m_fillOrder == TableFillOrder::BottomUp) cell->setPosition(0, m_starts[size_t(index)]);
    else cell->setPosition(0, length() - m_starts[size_t(index) + 1]);
}

void TableView::showVisibleRows() {
    if (!m_loaded || m_asking) return;
    Ref<TableView> kept = this;
    Vec2 corner = -getContentOffset();
    Size view = getViewSize();
    float near = distanceOf(corner), far = distanceOf(corner + Vec2{view.width, view.height});
    if (near > far) std::swap(near, far);
    // With starts 0, 100, 200, 300 and a view from 100 to 200, first is 1 and end is 2: rows that
    // merely touch the edge stay out. Before the beginning near is negative and the search gives
    // -1, hence the clamp below.
    auto first = std::upper_bound(m_starts.begin(), m_starts.end(), near) - m_starts.begin() - 1;
    auto end = std::lower_bound(m_starts.begin(), m_starts.end(), far) - m_starts.begin();
    first = std::max<ssize_t>(first, 0);
    end = std::min(end, count());

    // Covers the recycling too: the delegate hears of it and may ask for a reload, which would
    // change m_shown in the middle of this pass.
    m_asking = true;
    std::erase_if(m_shown, [&](auto& row) {
        if (row.first >= first && row.first < end) return false;
        recycle(row.second);
        return true;
    });
    // Keeps the source alive through the loop. m_source is still tested at each turn, as it may be
    // set to null meanwhile.
    auto keptSource = m_source.keep();
    for (ssize_t i = first; i < end && m_source; ++i)
        if (m_starts[size_t(i)] < m_starts[size_t(i) + 1] && !m_shown.contains(i)) showRow(i);
    m_asking = false;
    putAwayUnused();
}

// A null cell is stored as well, so that the source is not asked again while that row stays in
// view. Lent cells that still have no index after placeRow were not used, and return to the free
// ones.
void TableView::showRow(ssize_t index) {
    Ref<TableViewCell> cell = m_source->tableCellAtIndex(this, index);
    m_shown[index] = cell;
    if (cell) {
        placeRow(index, cell);
        if (cell->getParent() != getContainer()) getContainer()->addChild(cell);
    }
    for (auto& lent : std::exchange(m_lent, {}))
        if (lent->m_index == TableViewCell::noIndex) m_free.push_back(lent);
}

// The caller gets a bare pointer; m_lent is what keeps the cell alive until showRow has dealt with
// it.
TableViewCell* TableView::dequeueCell() {
    if (m_free.empty()) return nullptr;
    m_lent.push_back(std::move(m_free.back()));
    m_free.pop_back();
    m_lent.back()->reset();
    return m_lent.back();
}

void TableView::recycle(TableViewCell* cell) {
    if (!cell) return;
    Ref<TableViewCell> kept = cell;
    if (cell == m_highlightedRow) unhighlight();
    // Comes before the index is cleared, so the delegate can still read which row it was.
    m_tableDelegate.call(&TableViewDelegate::tableCellWillRecycle, this, cell);
    cell->m_index = TableViewCell::noIndex;
    m_free.push_back(cell);
}

void TableView::recycleAll() {
    // Backwards, so that each index gets its own row again: one that shows the same as before has nothing to change.
    auto shown = std::exchange(m_shown, {});
    for (auto row = shown.rbegin(); row != shown.rend(); ++row) recycle(row->second);
}

/// Puts away the rows that are left over. Only now is it known which these are: rows that are used again at once never leave the
/// scene.
void TableView::putAwayUnused() {
    // A copy, so that the loop holds even if m_free changes while rows are detached.
    auto free = m_free;
    for (auto& cell : free) cell->detachFromParent();
}

void TableView::cleanup() {
    ScrollView::cleanup();
    for (auto& cell : m_free) cell->cleanup();
}

void TableView::visit(Canvas& canvas, const Transform& parent) {
    if (!m_loaded && isVisible()) reloadData();
    ScrollView::visit(canvas, parent);
}

bool TableView::onTouchBegan(Touch* touch) {
    Ref<TableView> kept = this;
    unhighlight();
    if (!ScrollView::onTouchBegan(touch)) return false;
    m_highlightedRow = cellAtIndex(indexFromOffset(getContainer()->toNode(touch->getLocation())));
    if (m_highlightedRow) m_tableDelegate.call(&TableViewDelegate::tableCellHighlight, this, m_highlightedRow);
    return true;
}

/// Tells the delegate that the finger has left its row. No delegate does anything then: nothing in the game shows on which row
/// the finger is.
void TableView::unhighlight() {
    // Cleared before the call, so that a delegate that leads back here is not told twice.
    auto cell = std::exchange(m_highlightedRow, {});
    if (cell) m_tableDelegate.call(&TableViewDelegate::tableCellUnhighlight, this, cell);
}

void TableView::onTouchMoved(Touch* touch) {
    Ref<TableView> kept = this;
    ScrollView::onTouchMoved(touch);
    if (isTouchMoved()) unhighlight();
}

void TableView::onTouchEnded(Touch* touch) {
    Ref<TableView> kept = this;
    // Tap and place are taken before the base class ends the touch, which may change both. The row
    // is looked up last, after the delegate has had its chance to change rows.
    bool tapped = isTap(touch);
    Vec2 place = getContainer()->toNode(touch->getLocation());
    ScrollView::onTouchEnded(touch);
    unhighlight();
    Ref<TableViewCell> cell = tapped ? cellAtIndex(indexFromOffset(place)) : nullptr;
    if (cell) m_tableDelegate.call(&TableViewDelegate::tableCellTouched, this, cell);
}

void TableView::onTouchCancelled(Touch* touch) {
    Ref<TableView> kept = this;
    ScrollView::onTouchCancelled(touch);
    unhighlight();
}

}  // namespace engine
