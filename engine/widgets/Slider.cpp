/*
 * Turns a finger's place along the track into a value within a range, and shows it by the thumb's
 * position and the fill's percentage. A touch that lands beside the thumb is shared with the
 * scroll view around the slider; until one of them claims it, the value stays as it is. A sideways
 * move or a lift gives the finger to the slider, while scrolling cancels the slider's press.
 */
#include "engine/widgets/Slider.h"

namespace engine {

Slider* Slider::create(Node* track, ProgressBar* fill, Node* thumb, Node* pressedThumb) {
    auto* slider = make<Slider>();
    slider->setParts(track, fill, thumb, pressedThumb);
    return slider;
}

void Slider::setParts(Node* track, ProgressBar* fill, Node* thumb, Node* pressedThumb) {
    m_track = track;
    m_fill = fill;
    m_thumb = thumb;
    m_pressedThumb = pressedThumb;
    for (Node* part : {track, static_cast<Node*>(fill), thumb, pressedThumb})
        if (part) addChild(part);
    if (pressedThumb) pressedThumb->setVisible(false);
    // The track is required, as its size becomes the slider's; the other parts may be null.
    setContentSize(track->getContentSize());
}

void Slider::setContentSize(Size size) {
    Control::setContentSize(size);
    Vec2 middle{size.width / 2, size.height / 2};
    if (m_track) {
        m_track->setContentSize(size);
        m_track->setAnchorPoint({0.5f, 0.5f});
        m_track->setPosition(middle);
    }
    if (m_fill) {
        m_fill->setAnchorPoint({0.5f, 0.5f});
        m_fill->setPosition(middle);
    }
    showShare(share());
}

void Slider::setRange(float minimum, float maximum) {
    m_minimum = minimum;
    // A maximum below the minimum is raised to it. The value is clamped anew without an event.
    m_maximum = std::max(minimum, maximum);
    m_value = std::clamp(m_value, m_minimum, m_maximum);
    showShare(share());
}

void Slider::setValue(float value) {
    m_value = std::clamp(value, m_minimum, m_maximum);
    showShare(share());
    sendEvent(ControlEvent::ValueChanged);
}

void Slider::showShare(float share) {
    Size size = getContentSize();
    for (Node* thumb : {m_thumb.get(), m_pressedThumb.get()})
        if (thumb) thumb->setPosition(size.width * share, size.height / 2);
    if (m_fill) m_fill->setPercent(share * 100);
}

bool Slider::hitTest(Vec2 world) const {
    Rect track({}, getContentSize());
    // At either end, half of the thumb can stick out of the track, and it can be grasped there
    // too.
    return (m_thumb ? track.unite(m_thumb->getBoundingBox()) : track).contains(toNode(world));
}

void Slider::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    if (!m_pressedThumb || !m_thumb) return;
    m_pressedThumb->setVisible(highlighted);
    m_thumb->setVisible(!highlighted);
}

void Slider::onTouch(TouchEvent event, Touch* touch) {
    Ref<Slider> kept = this;
    Control::onTouch(event, touch);
    if (event == TouchEvent::Began) land(touch);
    if (!m_list && (event == TouchEvent::Began || event == TouchEvent::Moved)) follow(touch);
}

void Slider::land(Touch* touch) {
    bool isOnThumb = m_thumb && m_thumb->getBoundingBox().contains(toNode(touch->getLocation()));
    // The grip keeps the thumb from jumping to the finger: with its centre at 100 and the finger
    // at 110 it is -10, and follow gets 100 again. Beside the thumb it is 0, and the centre goes
    // to the finger.
    m_grip = isOnThumb ? getContentSize().width * share() - toNode(touch->getLocation()).x : 0;
    auto* list = scrollViewAround();
    m_list = list && list->onTouchBegan(touch) ? list : nullptr;
    if (isOnThumb) keepFromList(touch);
}

/// Takes the finger from the list, unless the list already scrolls with it.
void Slider::keepFromList(Touch* touch) {
    // A list stopped in its glide by this touch counts as dragging, so it keeps the finger even on
    // the thumb.
    if (!m_list || m_list->isDragging()) return;
    m_list->onTouchCancelled(touch);
    m_list = nullptr;
}

void Slider::follow(const Touch* touch) {
    float width = getContentSize().width;
    if (width <= 0) return;
    float place = (toNode(touch->getLocation()).x + m_grip) / width;
    float value = std::clamp(m_minimum + place * (m_maximum - m_minimum), m_minimum, m_maximum);
    // Ignores changes within a hundred-thousandth of the range, 0.001 for 0 to 100, so a finger at
    // rest sends no events.
    if (std::abs(value - m_value) > (m_maximum - m_minimum) * 1e-5f) setValue(value);
}

void Slider::onTouchMoved(Touch* touch) {
    Vec2 way = touch->getLocation() - touch->getStartLocation();
    // Going 20 sideways and 5 upwards claims the finger; this comes before the list hears of the
    // move and could begin to scroll.
    if (std::abs(way.x) > std::max(ScrollView::deadZone, std::abs(way.y))) keepFromList(touch);
    if (Ref<ScrollView> list = m_list.get()) {
        list->onTouchMoved(touch);
        // Control's version, as the slider's own would cancel the list as well.
        if (list->isDragging()) return Control::onTouchCancelled(touch);
    }
    Control::onTouchMoved(touch);
}

void Slider::onTouchEnded(Touch* touch) {
    if (Ref<ScrollView> list = m_list.get()) {
        if (list->isDragging()) {
            list->onTouchEnded(touch);
            return Control::onTouchCancelled(touch);
        }
        // Nobody has claimed the touch: it was a tap on the track, and the value changes now.
        keepFromList(touch);
        follow(touch);
    }
    Control::onTouchEnded(touch);
}

void Slider::onTouchCancelled(Touch* touch) {
    if (Ref<ScrollView> list = m_list.get()) list->onTouchCancelled(touch);
    Control::onTouchCancelled(touch);
}

}  // namespace engine
