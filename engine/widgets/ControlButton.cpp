/*
 * Shows a title over a stretched background, chosen by the button's state. Setters store a look
 * for one state and call `showState`, which puts the present look on the two children and ends in
 * `fit`, where size, title scale and places are settled. The shrinking under a finger runs apart
 * from this: `setHighlighted` starts `zoomOn`, and `visit` applies its result while drawing.
 */
#include "engine/widgets/ControlButton.h"

#include "engine/widgets/PressedLook.h"

#include <bit>

namespace engine {

namespace {

constexpr float leastMargin = 8;  // on each side of a title that is made smaller for its background

}  // namespace

ControlButton* ControlButton::create(std::string_view title, SpriteFrame* background) {
    auto* button = make<ControlButton>();
    button->setBackground(background);
    button->setTitle(title);
    return button;
}

ControlButton::ControlButton() : m_title(Label::create()), m_background(NineSlice::create()) {
    setCascading(true);
    addChild(m_background);
    addChild(m_title);
}

// The state must be a single bit, whose place is the index: Normal 1 gives 0, Highlighted 2 gives
// 1, Disabled 4 gives 2, Selected 8 gives 3.
ControlButton::Look& ControlButton::look(ControlState state) { return m_looks[size_t(std::countr_zero(unsigned(state)))]; }

void ControlButton::setTitle(std::string_view title, ControlState state) {
    look(state).title = title;
    showState();
}

std::string ControlButton::getTitle(ControlState state) const {
    auto& own = look(state).title;
    return own ? *own : look(ControlState::Normal).title.value_or("");
}

void ControlButton::setTitleColor(Color3 color, ControlState state) {
    look(state).titleColor = color;
    showState();
}

void ControlButton::setTitleFont(std::string_view font, float size) {
    m_title->setFont(font);
    m_title->setFontSize(size);
    fit();
}

void ControlButton::setBackground(SpriteFrame* frame, ControlState state) {
    look(state).background = frame;
    showState();
}

void ControlButton::setSelected(bool selected) {
    m_selected = selected;
    showState();
}

// Disabled goes before highlighted, and highlighted before selected, so a selected button under
// the finger shows the highlighted look.
ControlState ControlButton::getState() const {
    if (!isEnabled()) return ControlState::Disabled;
    if (isHighlighted()) return ControlState::Highlighted;
    return m_selected ? ControlState::Selected : ControlState::Normal;
}

void ControlButton::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    showState();
}

void ControlButton::setContentSize(Size size) {
    // From now on this size wins over that of the background and the title.
    m_givenSize = size;
    fit();
}

void ControlButton::showState() {
    const Look &normal = look(ControlState::Normal), &now = look(getState());
    m_title->setString(getTitle(getState()));
    m_title->setColor(now.titleColor ? *now.titleColor : normal.titleColor.value_or(white));
    m_background->setFrame(now.background ? now.background : normal.background);
    fit();
}

void ControlButton::fit() {
    Size title = m_title->getContentSize(), size = title;
    if (m_givenSize) size = *m_givenSize;
    else if (auto& background = look(ControlState::Normal).background) size = background->sourceSize;
    float room = size.width - 2 * leastMargin;
    // With a background 200 wide, 184 are left for the title, so one of 230 is scaled to 0.8. A
    // title that fits, or has no background, keeps scale 1.
    m_title->setScale(m_background->getFrame() && room > 0 && title.width > room ? room / title.width : 1);
    if (size == getContentSize()) return;  // owners may have moved the title
    // The base method, because the button's own would record this computed size as a given one.
    Control::setContentSize(size);
    m_background->setContentSize(size);
    m_background->setPosition(size.width / 2, size.height / 2);
    m_title->setPosition(size.width / 2, size.height / 2);
}

void ControlButton::setHighlighted(bool highlighted) {
    if (highlighted == isHighlighted()) return;
    Control::setHighlighted(highlighted);
    showState();
    schedule(&ControlButton::zoomOn);
}

void ControlButton::zoomOn(float seconds) {
    // A whole shrinking or growing takes `pressSeconds`. The step is cut off at the goal, so the
    // comparison below becomes exact and ends the schedule.
    float goal = isHighlighted() && m_zoomsOnTouch ? pressedScale : 1, step = (1 - pressedScale) * seconds / pressSeconds;
    m_zoom = goal > m_zoom ? std::min(goal, m_zoom + step) : std::max(goal, m_zoom - step);
    if (m_zoom == goal) unschedule(&ControlButton::zoomOn);
    markChanged();
}

void ControlButton::visit(Canvas& canvas, const Transform& parent) {
    // Only the picture shrinks: the scale is the owner's, who may animate it meanwhile.
    Rect box = getBoundingBox();
    // The shift keeps the middle in place: at zoom 0.9 with the middle at 100, x becomes 0.9x +
    // 10, and 100 stays 100.
    Control::visit(canvas, parent * Transform{m_zoom, 0, 0, m_zoom, box.midX() * (1 - m_zoom), box.midY() * (1 - m_zoom)});
}

}  // namespace engine
