/*
 * Keeps one count in step between a slider, two buttons and a text box. Whatever the player does
 * goes through `choose`, which tells the handler; code uses `setCount`, which stays silent.
 */
#include "game/ui/controls/CountSlider.h"

using namespace engine;

CountSlider* CountSlider::create(Node* place) {
    auto* slider = make<CountSlider>();
    // The layout comes first, because the lines below use the members bound through it.
    slider->setLayout("CountSlider", place->getContentSize());
    slider->setAnchorPoint({});
    slider->m_editBox->setDelegate(slider);
    slider->setCount(0);
    place->addChild(slider);
    return slider;
}

void CountSlider::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_slider, m_editBox));
    layout.handler("onSlide", this, &CountSlider::onSlide);
    layout.handler("onSubClick", this, &CountSlider::onSubClick);
    layout.handler("onAddClick", this, &CountSlider::onAddClick);
}

void CountSlider::setSubject(std::string_view subject) {
    if (std::exchange(m_subject, subject) != subject) m_editBox->closeKeyboard();
}

void CountSlider::setRange(int64_t least, int64_t most) {
    m_least = least;
    // A `most` below `least` is raised to it, as clamping needs an ordered range.
    m_most = std::max(least, most);
    setCount(m_count);
}

void CountSlider::setCount(int64_t count) {
    m_count = std::clamp(count, m_least, m_most);
    m_isShowing = true;
    // In a range of 1 to 5, a count of 3 puts the slider at 0.5. If the range holds a single
    // number, the slider is full when that is above zero, else empty.
    m_slider->setValue(m_most > m_least ? float(m_count - m_least) / float(m_most - m_least) : float(m_most > 0));
    m_isShowing = false;
    // Digits on their way to a number within the range stay as they are typed.
    bool isUnfinished = m_editBox->isEditing() && m_count == m_least && integerOf(m_editBox->getText()) <= m_least;
    // With a least of 10, a typed 1 makes the count 10 but stays in the box, so that the player
    // can go on to 15.
    if (auto text = textOf(m_count); !isUnfinished && text != m_editBox->getText()) m_editBox->setText(text);
}

void CountSlider::editBoxChanged(EditBox*, const std::string& text) { choose(integerOf(text)); }

void CountSlider::onSlide() {
    if (!m_isShowing) choose(m_least + std::llround(double(m_slider->getValue()) * double(m_most - m_least)));
}

void CountSlider::choose(int64_t count) {
    int64_t before = m_count;
    setCount(count);
    // Compared after clamping: plus at the upper end tells nothing.
    if (m_count != before && m_onChange) m_onChange(m_count);
}
