/*
 * Lays pages out edge to edge in the container and brings one of them to rest in the view.
 * offsetOf ties a page's index to an offset: arrange places the pages by it and turns aim for it.
 * A lifted finger ends in onReleased, which picks a page and starts a timed move; when that is
 * over, onRest tells the handler.
 */
#include "engine/widgets/PageView.h"

namespace engine {

namespace {

constexpr float turnSeconds = 0.3f;
constexpr float flick = 400;          // units a second that turn the page however short the way
constexpr float turningShare = 0.3f;  // of the page, that a slow finger must drag

}  // namespace

PageView* PageView::create(Size viewSize) {
    auto* view = make<PageView>();
    view->setViewSize(viewSize);
    return view;
}

PageView::PageView() { ScrollView::setDirection(ScrollDirection::Horizontal); }

void PageView::setDirection(ScrollDirection direction) {
    ScrollView::setDirection(direction);
    arrange();
}

void PageView::setContentSize(Size size) {
    ScrollView::setContentSize(size);
    arrange();
}

void PageView::insertPage(Node* page, int index) {
    index = std::clamp(index, 0, getPageCount());
    m_pages.insert(m_pages.begin() + index, page);
    getContainer()->addChild(page);
    // A first page leaves the index at 0. Raising m_told as well keeps the handler quiet, as no
    // other page came into view.
    if (index <= m_current && getPageCount() > 1) m_told = ++m_current;  // the page in the view stays there
    arrange();
}

void PageView::removeAllPages() {
    for (auto& page : std::exchange(m_pages, {})) page->removeFromParent();
    m_told = m_current = 0;
    arrange();
}

Node* PageView::getPage(int index) const { return index >= 0 && index < getPageCount() ? m_pages[size_t(index)].get() : nullptr; }

Vec2 PageView::offsetOf(int index) const {
    Size view = getViewSize();
    if (!isVertical()) return {-view.width * float(index), 0};
    // Page 0 is on top, so it has the lowest offset: of three pages 100 high, page 0 shows at -200
    // and page 2 at 0.
    return {0, -view.height * float(std::max(0, getPageCount() - 1 - index))};
}

void PageView::arrange() {
    Size view = getViewSize();
    auto count = float(getPageCount());
    setContainerSize(isVertical() ? Size{view.width, view.height * count} : Size{view.width * count, view.height});
    for (int i = 0; i < getPageCount(); ++i) {
        m_pages[size_t(i)]->setAnchorPoint({});
        m_pages[size_t(i)]->setPosition(-offsetOf(i));
    }
    setContentOffset(offsetOf(m_current));
}

void PageView::setCurrentPage(int index, bool animated) {
    m_current = std::clamp(index, 0, std::max(0, getPageCount() - 1));
    if (animated) return setContentOffsetInDuration(offsetOf(m_current), turnSeconds);
    setContentOffset(offsetOf(m_current));
    onRest();
}

void PageView::onReleased(Vec2 speed) {
    Vec2 rest = offsetOf(m_current), way = getContentOffset() - rest;
    Size view = getViewSize();
    // Forward is to the left, or upwards.
    float dragged = isVertical() ? way.y / view.height : -way.x / view.width;
    float forward = isVertical() ? speed.y : -speed.x;
    int turn = 0;
    if (std::abs(forward) > flick) turn = forward > 0 ? 1 : -1;
    else if (std::abs(dragged) > turningShare) turn = dragged > 0 ? 1 : -1;
    // Dragged 0.2 of a page forward but flicked backward, turn is -1 and the product negative: the
    // current page returns, not the one before it.
    if (turn != 0 && turn * dragged < 0) turn = 0;  // flicked back to where it was
    // A mere tap on a resting page moves nothing.
    if (turn != 0 || way != Vec2{}) setCurrentPage(m_current + turn, true);
}

void PageView::onRest() {
    if (m_told == m_current) return;
    // Noted before the call, so a handler that turns the page again is told of that turn too.
    m_told = m_current;
    Ref<PageView> kept = this;
    if (auto handler = m_handler) handler(this, m_current);
}

}  // namespace engine
