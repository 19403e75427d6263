// Nothing in the game calls these: changes of a list that leave the other rows where the player sees them.
#include "engine/widgets/TableView.h"

namespace engine {

void TableView::reloadDataInPlace() {
    if (!m_loaded) return reloadData();
    if (postponeWhileAsking()) return;
    recycleAll();
    relayout();
}

/// Measures anew and keeps the rows near the beginning where they are on the screen.
void TableView::relayout() {
    Ref<TableView> kept = this;
    float before = length();
    measure();
    while (!m_shown.empty() && m_shown.rbegin()->first >= count()) recycle(m_shown.extract(std::prev(m_shown.end())).mapped());
    for (auto& [index, cell] : m_shown)
        if (cell) placeRow(index, cell);
    if (!isHorizontal() && m_fillOrder == TableFillOrder::TopDown) shiftContent({0, before - length()});
    if (!isMoving() && !isDragging()) setContentOffset(restingOffset(getContentOffset()));
    showVisibleRows();
}

void TableView::insertCellAtIndex(ssize_t index) {
    if (!m_loaded || postponeWhileAsking()) return;
    Rows moved;
    for (auto& [at, cell] : m_shown) moved[at < index ? at : at + 1] = cell;
    m_shown = std::move(moved);
    relayout();
}

void TableView::removeCellAtIndex(ssize_t index) {
    if (!m_loaded || postponeWhileAsking()) return;
    if (auto gone = m_shown.extract(index)) recycle(gone.mapped());
    Rows moved;
    for (auto& [at, cell] : m_shown) moved[at < index ? at : at - 1] = cell;
    m_shown = std::move(moved);
    relayout();
}

}  // namespace engine
