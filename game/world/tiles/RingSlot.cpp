/*
 * Fills and empties one place of the ring, whose nodes come from the layout by number. `renew`
 * puts in a bare button and hides the place; `showIcon` dresses the button and reveals it.
 */
#include "game/world/tiles/RingSlot.h"

#include "game/ui/controls/Buttons.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

template <class Part>
void takeAway(CCSafeObject<Part>& part) {
    // The member is null before the node leaves its parent, and an empty member is left alone.
    if (auto old = std::exchange(part, nullptr)) old->removeFromParent();
}

}  // namespace

void RingSlot::bindLayout(LayoutBinder& layout, int number) {
    layout.member(fmt::format("m_node{}", number), m_node);
    layout.member(fmt::format("m_btnNode{}", number), m_holder);
    layout.member(fmt::format("m_nameText{}", number), m_label);
}

void RingSlot::renew(ControlButton* button) {
    takeAway(m_button);
    takeAway(m_icon);
    takeAway(m_stroke);
    // Without its nodes the slot keeps no button, and that is how `showIcon` knows to return null.
    if (!m_node || !m_holder) return;
    m_button = button;
    m_holder->addChild(button);
    m_node->setVisible(false);
}

Sprite* RingSlot::showIcon(const std::string& picture) {
    if (!m_button) return nullptr;
    CCCommonUtils::setButtonSprite(m_button, "bnt_02.png");
    m_button->setBackground(CCLoadSprite::getSF("Btn_grey.png"), ControlState::Disabled);
    m_button->setContentSize({100, 102});

    // A new state replaces the picture, and the stroke belonged to the old one.
    takeAway(m_icon);
    takeAway(m_stroke);
    m_icon = CCLoadSprite::createSprite(picture);
    m_holder->addChild(m_icon);
    m_node->setVisible(true);
    return m_icon;
}

void RingSlot::strikeOut() {
    if (!m_icon || m_stroke) return;
    m_stroke = CCLoadSprite::createSprite("red_no.png");
    m_holder->addChild(m_stroke);
}

void RingSlot::setGrey(bool isGrey) {
    if (m_icon) m_icon->setGrey(isGrey);
}

void RingSlot::setName(std::string_view name) {
    if (m_label) m_label->setString(name);
}
