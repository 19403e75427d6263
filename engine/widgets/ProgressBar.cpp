/*
 * Shows a share of a picture by handing frame, way and percentage to a ProgressTimer child, which
 * is kept at the bar's own size.
 */
#include "engine/widgets/ProgressBar.h"

namespace engine {

ProgressBar* ProgressBar::create(SpriteFrame* frame, ProgressWay way) {
    auto* bar = make<ProgressBar>();
    bar->setWay(way);
    bar->setFrame(frame);
    return bar;
}

ProgressBar::ProgressBar() : m_picture(ProgressTimer::create(nullptr, ProgressWay::LeftToRight)) {
    setCascading(true);
    m_picture->setAnchorPoint({});
    addChild(m_picture);
}

void ProgressBar::setFrame(SpriteFrame* frame) {
    m_picture->setFrame(frame);
    // A null frame changes no size, and a bar that already has a size stretches the new picture to
    // it.
    if (frame && getContentSize() == Size()) setContentSize(frame->sourceSize);
    m_picture->setContentSize(getContentSize());
}

void ProgressBar::setContentSize(Size size) {
    Widget::setContentSize(size);
    m_picture->setContentSize(size);
}

}  // namespace engine
