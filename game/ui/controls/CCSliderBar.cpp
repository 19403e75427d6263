/*
 * Adds to the slider a progress picture that is scaled along with the thumb, and a flag that tells
 * whether a touch is over.
 */
#include "game/ui/controls/CCSliderBar.h"

using namespace engine;

CCSliderBar* CCSliderBar::createSlider(NineSlice* background, Sprite* progress, Sprite* thumb, Sprite* selectedThumb) {
    auto* slider = make<CCSliderBar>();
    slider->m_progress = progress;
    // Anchored at its left edge, the picture grows to the right only.
    progress->setAnchorPoint({0, 0.5f});
    background->setLocalZ(-2);
    slider->addChild(progress, -1);
    if (selectedThumb) selectedThumb->setColor({128, 128, 128});
    slider->setParts(background, nullptr, thumb, selectedThumb);
    return slider;
}

void CCSliderBar::setProgressScaleX(float scale) {
    m_progressScaleX = scale;
    showShare(share());
}

void CCSliderBar::showShare(float share) {
    Slider::showShare(share);
    if (!m_progress) return;
    Size size = getContentSize();
    // A picture 60 wide in a slider 300 wide gets a full scale of 5; at a share of 0.5 it is
    // scaled by 2.5 and covers 150. The lower limit of 1 prevents a division by zero.
    float full = m_progressScaleX != 0 ? m_progressScaleX : size.width / std::max(1.f, m_progress->getContentSize().width);
    m_progress->setPosition(0, size.height / 2);
    m_progress->setScaleX(share * full);
}

void CCSliderBar::onTouch(TouchEvent event, Touch* touch) {
    // Set before the base class handles the touch, so that code called from there already sees the
    // new state.
    m_touchFinished = event == TouchEvent::Ended || event == TouchEvent::Cancelled;
    Slider::onTouch(event, touch);
    if (m_touchFinished) setValue(getValue());
}
