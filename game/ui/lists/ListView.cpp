/*
 * Gives each row a place along the list and puts only those in view on the screen, with rows taken
 * from a stock for each kind and returned when they leave. A call of show swaps the rows and
 * carries those in sight to their new indices; arrange then measures, places and corrects the
 * offset, and showRowsInSight fills what is visible. Scrolling runs only that last step. Distances
 * count from the list's beginning, and scrolled and offsetAt translate from and to the content
 * offset. While m_isFilling is set, rows and places are in use, so another show has to wait.
 */
#include "game/ui/lists/ListView.h"

#include "game/ui/layout/Stretching.h"

using namespace engine;

namespace {

constexpr float shortestPull = 30;

/// All that holds a node, kept alive while a handler runs that may close its screen.
std::vector<Ref<Node>> keepWithHolders(Node* node) {
    std::vector<Ref<Node>> kept;
    for (; node; node = node->getParent()) kept.emplace_back(node);
    return kept;
}

}  // namespace

ListView* ListView::create(Node* place, ScrollDirection direction) {
    auto* list = make<ListView>();
    list->setDirection(direction);
    if (!expect(place, "a place for a list")) return list;
    list->setViewSize(place->getContentSize());
    place->addChild(list);
    return list;
}

void ListView::show(ListRows rows) {
    if (m_isFilling) {
        m_next = std::move(rows);
        return scheduleOnce(&ListView::showNext, 0);
    }
    m_next.reset();
    // The new rows must be in m_rows before moveRows runs, since it looks up there what the former
    // ones have shown.
    moveRows(std::exchange(m_rows, std::move(rows)));
    if (m_emptyNote) m_emptyNote->setVisible(m_rows.empty());
    arrange();
}

void ListView::showNext(float) {
    if (m_next) show(std::move(*m_next));
}

void ListView::setEmptyNote(Node* note) {
    m_emptyNote = note;
    if (note) note->setVisible(false);
}

void ListView::setBoard(Node* board) {
    m_board = board;
    m_boardCut = 0;
    fitBoard();
}

/// Lets the board end below the last row, and the list with it: a button may lie where the list would have had more rows.
void ListView::fitBoard() {
    constexpr float aroundNote = 40;
    if (!m_board) return;
    // Adding the present cut gives the room as it was before any cut, so repeated calls do not add
    // up. With a view of 500, a cut of 100 and rows of 450, the room is 600 and the cut becomes
    // 150; board and list change by the missing 50 only.
    float room = along(getViewSize()) + m_boardCut, needed = room;
    if (count() > 0) needed = length();
    else if (m_emptyNote) needed = m_emptyNote->getContentSize().height + aroundNote;
    float cut = std::max(room - needed, 0.f), change = cut - std::exchange(m_boardCut, cut);
    if (change == 0) return;
    shortenBoard(m_board, change);
    extendDown(this, -change);
}

void ListView::setContentSize(Size size) {
    float before = scrolled();
    ScrollView::setContentSize(size);
    shiftContent(offsetAt(before) - getContentOffset());
    if (!m_isFilling) arrange();
}

void ListView::cleanup() {
    ScrollView::cleanup();
    // Rows in stock have no parent, so the cleanup of the children does not reach them.
    for (auto& [kind, stock] : m_stocks)
        for (auto& row : stock.rows) row->cleanup();
}

/// Moves what is in sight to the new places of what it shows. A finger on a row that is gone must not press another.
void ListView::moveRows(const ListRows& former) {
    std::map<int, Shown> moved;
    for (auto& [index, shown] : m_shown) {
        int now = m_rows.find(former, index);
        // A pressed row that is gone is dropped instead of going back to the stock, where it could
        // be filled as another row under the same finger. Other lost rows get distinct keys below
        // 0, such as -4 for index 3, until showRowsInSight puts them away.
        if (now < 0 && shown.row == m_pressed) std::exchange(m_pressed, nullptr)->removeFromParent();
        else moved.emplace(now < 0 ? -1 - index : now, shown);
    }
    m_shown = std::move(moved);
}

/// Puts the rows into lines, as many into each as fit.
void ListView::arrange() {
    auto kept = keepWithHolders(this);
    m_isFilling = true;
    // Read before the places are cleared, because scrolled counts with their length.
    float before = scrolled(), breadth = across(getViewSize());
    m_places.clear();
    for (int first = 0; first < count();) {
        Size size = measure(first);
        float share = std::min(across(size), breadth), start = length();
        // The small addition keeps a column that rounding would lose. With a breadth of 640 and
        // rows of 200 there are 3 columns, and the first begins at 20. A node's own line is
        // infinitely wide, is cut to the breadth and so stands alone.
        int columns = share > 0 ? int(breadth / share + 0.01f) : 1;
        float side = share > 0 ? (breadth - share * float(columns)) / 2 : 0, thickness = 0;
        int end = first;
        for (; end < std::min(first + columns, count()) && m_rows[end].create == m_rows[first].create; ++end, side += share) {
            if (end > first) size = measure(end);
            m_places.push_back({start, 0, side, size});
            thickness = std::max(thickness, along(size));
        }
        for (; first < end; ++first) m_places[first].end = start + thickness;
    }
    setContainerSize(isHorizontal() ? Size{length(), breadth} : Size{breadth, length()});
    bool isAtStart = before < 1;
    // At the beginning, without a finger, the offset stays there and new rows come into view.
    // Elsewhere it follows the rows in sight: scrolled by 300, with 200 added above, the list goes
    // to 500.
    float shift = isAtStart && !m_pressed ? 0 : shiftOfSight();
    m_hasNewAbove |= isAtStart && shift > 0;
    shiftContent(offsetAt(before + shift) - getContentOffset());
    // A finger may hold the list beyond its end, but not where nothing is left to see.
    bool isHeld = m_pressed || isMoving();
    if (!isHeld || before > farthest() + along(getViewSize())) setContentOffset(restingOffset(getContentOffset()));
    m_isFilling = false;
    fitBoard();
    showRowsInSight(true);
}

/// How far the rows in sight have moved along the list. A row under the finger counts, or else the one that has moved least:
/// another may just have been put first.
float ListView::shiftOfSight() const {
    std::optional<float> least;
    for (auto& [index, shown] : m_shown) {
        if (index < 0) continue;
        float shift = m_places[size_t(index)].start - shown.start;
        if (shown.row == m_pressed) return shift;
        if (!least || std::abs(shift) < std::abs(*least)) least = shift;
    }
    return least.value_or(0);
}

Size ListView::measure(int index) {
    auto& entry = m_rows[index];
    auto& stock = m_stocks[entry.create];
    // No size means that no row of this kind has been made yet; takeRow makes one and notes its
    // size before anything fills it.
    if (!stock.size) stock.rows.push_back(takeRow(entry.create));
    Size size = *stock.size;
    if (entry.isMeasured) {
        auto spare = takeRow(entry.create);
        fill(index, *spare);
        size = spare->getContentSize();
        stock.rows.push_back(spare);
    }
    return {entry.size.width > 0 ? entry.size.width : size.width, entry.size.height > 0 ? entry.size.height : size.height};
}

CCSafeObject<ListRow> ListView::takeRow(Kind kind) {
    auto& stock = m_stocks[kind];
    if (stock.rows.empty()) {
        auto* row = kind();
        row->setAnchorPoint({});
        stock.size = row->getContentSize();
        return row;
    }
    auto row = std::move(stock.rows.back());
    stock.rows.pop_back();
    return row;
}

void ListView::setScrollMarks(Node* toStart, Node* toEnd) {
    m_markToStart = toStart;
    m_markToEnd = toEnd;
}

void ListView::onScrolled() {
    if (isDragging()) m_hasNewAbove = false;  // the player scrolls himself, to the new rows or elsewhere
    showRowsInSight(false);
}

void ListView::showRowsInSight(bool refills) {
    constexpr float leastToSee = 1;
    if (m_markToStart) m_markToStart->setVisible(scrolled() >= leastToSee);
    if (m_markToEnd) m_markToEnd->setVisible(farthest() - scrolled() >= leastToSee);
    if (m_isFilling) return;
    Ref<ListView> kept = this;
    m_isFilling = true;
    float from = scrolled(), to = from + along(getViewSize());
    // Both searches need places in ascending order. With lines of 100, scrolled by 250 in a view
    // of 300, the first end beyond 250 is that of row 2 and the first start from 550 on is that of
    // row 6, so rows 2 to 5 are shown.
    int first = int(std::ranges::upper_bound(m_places, from, {}, &Place::end) - m_places.begin());
    int end = int(std::ranges::lower_bound(m_places, to, {}, &Place::start) - m_places.begin());

    std::vector<Ref<ListRow>> left;
    std::erase_if(m_shown, [&](auto& entry) {
        auto& [index, shown] = entry;
        if (index >= first && index < end && m_rows[index].create == shown.kind) return false;
        shown.row->m_index = -1;
        m_stocks[shown.kind].rows.push_back(left.emplace_back(shown.row));
        return true;
    });
    for (int index = first; index < end; ++index) {
        auto& [kind, row, start] = m_shown[index];
        start = m_places[size_t(index)].start;
        if (row && !refills) continue;
        kind = m_rows[index].create;
        if (!row) row = takeRow(kind);
        fill(index, *row);
        position(index, *row);
        if (!row->getParent()) addChild(row);
    }
    // A row that was put away and taken again above has an index by now and stays attached; only
    // those still at -1 leave.
    for (auto& row : left)
        if (row->m_index < 0) row->detachFromParent();
    m_isFilling = false;
}

void ListView::fill(int index, ListRow& row) const {
    row.m_index = index;
    m_rows[index].fill(row);
}

// Height counts upwards but the list downwards: with a length of 1000, a row of 100 that starts at
// 200 gets its lower edge at 700.
void ListView::position(int index, ListRow& row) const {
    auto& place = m_places[index];
    if (isHorizontal()) row.setPosition(place.start, getViewSize().height - place.side - place.size.height);
    else row.setPosition(place.side, length() - place.start - place.size.height);
}

float ListView::scrolled() const {
    return isHorizontal() ? -getContentOffset().x : getContentOffset().y + length() - getViewSize().height;
}

Vec2 ListView::offsetAt(float scrolled) const {
    return isHorizontal() ? Vec2{-scrolled, 0} : Vec2{0, scrolled - length() + getViewSize().height};
}

void ListView::scrollTo(int index, bool animated) {
    if (index >= 0 && index < count()) setContentOffset(offsetAt(std::min(m_places[index].start, farthest())), animated);
}

void ListView::reveal(int index, bool animated) {
    if (index < 0 || index >= count()) return;
    auto& place = m_places[index];
    // Goes forward until the end is in view, then back to the start if that was passed. The start
    // wins when the row is longer than the view.
    setContentOffset(offsetAt(std::min(std::max(scrolled(), place.end - along(getViewSize())), place.start)), animated);
}

bool ListView::onTouchBegan(Touch* touch) {
    if (!ScrollView::onTouchBegan(touch)) return false;
    m_pressed = rowUnder(*touch);
    return true;
}

void ListView::onTouchEnded(Touch* touch) {
    auto kept = keepWithHolders(this);
    // These are read before the base class ends the touch, since onReleased clears m_pressed.
    bool isTapped = isTap(touch), wasDragged = isDragging() && !touch->isTap(deadZone);
    auto pressed = m_pressed;
    ScrollView::onTouchEnded(touch);
    if (isTapped && pressed) return tapOn(*pressed);
    if (!wasDragged) return;
    if (m_onPullAtStart && scrolled() < -shortestPull) m_onPullAtStart();
    else if (m_onPullAtEnd && scrolled() > farthest() + shortestPull) m_onPullAtEnd();
}

void ListView::onReleased(Vec2 speed) {
    ScrollView::onReleased(speed);
    m_pressed = nullptr;
    if (std::exchange(m_hasNewAbove, false)) scrollTo(0, true);
}

ListRow* ListView::rowUnder(const Touch& touch) const {
    Vec2 place = getContainer()->toNode(touch.getLocation());
    for (auto& [index, shown] : m_shown) {
        Size size = m_places[size_t(index)].size;
        // A node's own line has an infinite width, which is cut here to get a usable rectangle.
        size.width = std::min(size.width, getContainer()->getContentSize().width);
        if (Rect(shown.row->getPosition(), size).contains(place)) return shown.row;
    }
    return nullptr;
}

/// Taps the row on which the finger has landed, wherever that lies by now.
void ListView::tapOn(ListRow& row) {
    // Kept before onTapped, which may show other rows and give this one a new index. A row already
    // put away has -1 and takes no tap.
    int index = row.m_index;
    if (index < 0) return;
    row.onTapped();
    if (m_onRowTap && index < count()) m_onRowTap(index);
}
