/*
 * Draws a frame with a tick in its middle and turns the tick over when a touch ends inside.
 * Whether the tick is visible is the only record of the selection.
 */
#include "engine/widgets/CheckBox.h"

namespace engine {

CheckBox* CheckBox::create(SpriteFrame* background, SpriteFrame* tick) {
    auto* box = make<CheckBox>();
    box->m_background->setFrame(background);
    box->m_tick->setFrame(tick);
    box->setContentSize(box->m_background->getContentSize());
    return box;
}

CheckBox::CheckBox() : m_background(Sprite::create()), m_tick(Sprite::create()) {
    setCascading(true);
    addChild(m_background);
    addChild(m_tick);
    setSelected(false);
    setTakesQuickTaps(true);
}

void CheckBox::setContentSize(Size size) {
    Control::setContentSize(size);
    m_background->setContentSize(size);
    m_background->setPosition(size.width / 2, size.height / 2);
    m_tick->setPosition(size.width / 2, size.height / 2);
}

void CheckBox::onTouch(TouchEvent event, Touch* touch) {
    // Turned over before the base class sends `TouchUpInside`, so handlers of that event already
    // read the new state; `ValueChanged` follows it.
    if (event == TouchEvent::Ended) setSelected(!isSelected());
    Control::onTouch(event, touch);
    if (event == TouchEvent::Ended) sendEvent(ControlEvent::ValueChanged);
}

}  // namespace engine
