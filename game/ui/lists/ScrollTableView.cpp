#include "game/ui/lists/ScrollTableView.h"

#include "engine/base/Log.h"
#include "engine/scene/Easings.h"
#include "engine/system/Clock.h"
#include "game/ui/popups/ModelLayer.h"

#include <cstdlib>

using namespace engine;

namespace {

constexpr int64_t touchPause = 300;  // milliseconds from one touch to the next
constexpr float snapSeconds = 0.3f;
constexpr int longestSwing = 100;
constexpr int leastSwing = 20;    // what makes the list glide
constexpr int tapSwing = 10;      // less than this is meant as a tap
constexpr float shortSwipe = 30;  // what moves it by a row, although the same one is still the nearest
constexpr float farthestGlide = 500;

}  // namespace

ScrollTableView* ScrollTableView::create(Size viewSize, int rowHeight, int rowCount) {
    auto* list = make<ScrollTableView>();
    list->setViewSize(viewSize);
    list->setDirection(ScrollDirection::Vertical);
    list->m_rowHeight = rowHeight;
    list->m_rowCount = rowCount;
    return list;
}

Vec2 ScrollTableView::offsetOfRow(int row) const { return {0, float(m_rowHeight) * (float(m_rowCount / 2 - row) + 0.5f)}; }

int ScrollTableView::rowAt(float aboveCentre) const {
    float aboveLowest = offsetOfRow(0).y - getContentOffset().y + aboveCentre;
    return std::clamp(int(std::lround(aboveLowest / float(m_rowHeight))), 0, std::max(0, m_rowCount - 1));
}

/// The row on which the finger has landed.
int ScrollTableView::touchedRow() const { return rowAt(toNode(m_finger->getStartLocation()).y - toNode(arcCentre).y); }

void ScrollTableView::setContentOffset(Vec2 offset, bool) {
    stopMotion();
    ScrollView::setContentOffset(offset);
    restOn(nearestRow());
}

void ScrollTableView::showRow(int row) { setContentOffset(offsetOfRow(std::clamp(row, 0, std::max(0, m_rowCount - 1)))); }

void ScrollTableView::moveOneCell(bool towardsTop) { restOn(nearestRow() + (towardsTop ? -1 : 1)); }

void ScrollTableView::stopMotion() {
    unschedule(&ScrollTableView::glide);
    unschedule(&ScrollTableView::snap);
}

void ScrollTableView::restOn(int row) {
    stopMotion();
    m_selectedRow = std::clamp(row, 0, std::max(0, m_rowCount - 1));
    m_snapFrom = getContentOffset().y;
    m_snapTime = 0;
    m_isIdle = m_snapFrom == offsetOfRow(m_selectedRow).y;
    if (!m_isIdle) schedule(&ScrollTableView::snap);
}

void ScrollTableView::snap(float seconds) {
    m_snapTime += seconds;
    float goal = offsetOfRow(m_selectedRow).y;
    m_isIdle = m_snapTime >= snapSeconds;
    if (m_isIdle) stopMotion();
    float share = m_isIdle ? 1 : easings::backOut()(m_snapTime / snapSeconds);
    ScrollView::setContentOffset({0, m_snapFrom + (goal - m_snapFrom) * share});
}

bool ScrollTableView::onTouchBegan(Touch* touch) {
    if (touch == m_finger) return ScrollView::onTouchBegan(touch);  // a widget in the list has passed it on
    int64_t now = Clock::shared().steadyTime();
    if (!touchArea || !isTouchInside(touchArea, touch) || now - m_fingerTime < touchPause) return false;
    if (!ScrollView::onTouchBegan(touch)) return false;
    stopMotion();
    m_finger = touch;
    m_fingerTime = now;
    m_startsOutside = centreArea && !isTouchInside(centreArea, touch);
    m_isIdle = false;
    return true;
}

void ScrollTableView::onTouchEnded(Touch* touch) {
    m_touched = isTouchMoved() ? Touched::Dragged : Touched::Tapped;
    ScrollView::onTouchEnded(touch);
    m_touched = Touched::Nothing;
}

void ScrollTableView::onReleased(Vec2) {
    if (m_touched == Touched::Dragged) swiped();
    else if (m_touched == Touched::Tapped && m_startsOutside) restOn(touchedRow());
    else restOn(nearestRow());
}

/// Lets the content glide after a quick swipe, and else brings it to rest.
void ScrollTableView::swiped() {
    Vec2 end = m_finger->getLocation();
    int64_t time = Clock::shared().steadyTime() - m_fingerTime;
    m_swing = std::clamp(int(end.y - m_finger->getStartLocation().y), -longestSwing, longestSwing);
    logDebug("gapY:{};  speed:{};  time:{}", std::abs(m_swing), time > 0 ? std::abs(m_swing) / time : 0, time);
    if (time <= 0 || std::abs(m_swing) < time) m_swing = 0;  // slower than a point a millisecond
    if (std::abs(m_swing) > leastSwing) schedule(&ScrollTableView::glide);
    else if (m_startsOutside && m_swing != 0 && std::abs(m_swing) < tapSwing) restOn(touchedRow());
    else settle();
}

void ScrollTableView::glide(float) {
    m_swing = int(float(m_swing) * 0.4f);
    ScrollView::setContentOffset(getContentOffset() + Vec2{0, float(m_swing) * 0.5f});
    if (m_swing == 0 || std::abs(getContentOffset().y) > farthestGlide) settle();
}

/// Rests on the nearest row, or on the next one after a short swipe.
void ScrollTableView::settle() {
    int row = nearestRow();
    float way = m_finger->getLocation().y - m_finger->getStartLocation().y;
    if (row == m_selectedRow && std::abs(way) > shortSwipe) row += way > 0 ? -1 : 1;
    restOn(row);
}
