/*
 * Lays out a bubble, its arrow and its text around the node's origin, where the arrow is centred
 * unless it has an offset. Bubbles made with a side are placed by `autoAjustLayout`, which
 * `setText` runs again when the words change. Those made by `create` get their parts from a layout
 * and have no side, so their size stays. Blinking runs on the three parts separately, with the
 * same times.
 */
#include "game/ui/hints/AllianceIntroTip.h"

#include "engine/scene/Actions.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr Color3 textColor{108, 58, 25};
constexpr float margin = 45;  // around the text, both sides together
constexpr float overlap = 5;  // of arrow and bubble

// A text of 100 by 20 gets a bubble of 145 by 65.
Size around(Size text) { return {text.width + margin, text.height + margin}; }
bool isBeside(AllianceIntroTip::Side side) {
    return side == AllianceIntroTip::Side::Left || side == AllianceIntroTip::Side::Right;
}

}  // namespace

AllianceIntroTip* AllianceIntroTip::createAutoAdjust(Side side, std::string_view text, float width, float arrowOffset) {
    return make<AllianceIntroTip>(side, text, width, arrowOffset);
}

AllianceIntroTip::AllianceIntroTip(Side side, std::string_view text, float width, float arrowOffset)
    : m_side(side),
      m_bg(CCLoadSprite::createScale9Sprite("feedback_head.png")),
      m_arrow(CCLoadSprite::createSprite("feedback_head1.png")),
      m_tip(Label::create(text)) {
    setAnchorPoint({});  // it stands where its arrow points
    m_bg->setInsets({30, 30, 30, 30});
    m_tip->setColor(textColor);
    for (Node* part : parts()) {
        part->setAnchorPoint({0.5f, 0.5f});
        addChild(part);
    }

    // The offset moves the arrow along the bubble's edge: up or down when the bubble is beside it,
    // else left or right. The bubble itself stays centred on the origin.
    m_arrow->setPosition(isBeside(side) ? Vec2{0, arrowOffset} : Vec2{arrowOffset, 0});
    if (width < 1) {
        m_tip->setAlignment(HorizontalAlignment::Center);
        autoAjustLayout(around(m_tip->getContentSize()));
    } else {
        // The width has to be set before the height is read, as wrapping decides the number of
        // lines. With a width of 300 the text wraps at 270, and if it is then 60 high, the bubble
        // becomes 300 by 80.
        m_tip->setDimensions({width - 30, 0});
        autoAjustLayout({width, m_tip->getContentSize().height + 20});
    }
}

void AllianceIntroTip::autoAjustLayout(Size bubble) {
    struct Look {
        float rotation;
        Vec2 scale, place;
    };
    Size arrow = m_arrow->getContentSize();
    // The distance between the centres of arrow and bubble. An arrow 40 high and a bubble 65 high
    // give 14 + 32.5 - 5 = 41.5; the overlap leaves no gap between the two.
    float above = arrow.height * 0.35f + bubble.height / 2 - overlap;
    auto look = [&]() -> Look {
        switch (*m_side) {
            case Side::Below: return {180, {-1, 1}, {0, -above}};
            case Side::Left: return {90, {-1, 1}, {-(arrow.width / 2 + bubble.width / 2 - overlap), 0}};
            case Side::Right: return {-90, {1, -1}, {arrow.width * 0.3f + bubble.width / 2 - overlap, 0}};
            default: return {0, {1, 1}, {0, above}};
        }
    }();
    m_arrow->setRotation(look.rotation);
    m_arrow->setScale(look.scale.x, look.scale.y);
    m_bg->setContentSize(bubble);
    m_bg->setPosition(look.place);
    m_tip->setPosition(look.place);
    // The arrow adds to the size only in the direction in which it points.
    setContentSize(isBeside(*m_side) ? Size{bubble.width + arrow.width, bubble.height}
                                     : Size{bubble.width, bubble.height + arrow.height});
}

void AllianceIntroTip::setAnimationAndPlay(int hiddenSeconds, int shownSeconds) {
    using namespace actions;
    for (auto* part : parts()) {
        // Without this a second call would leave two fading loops at work on the same opacity.
        part->stopAllActions();
        // The round starts with the visible time: 2 hidden and 5 shown seconds make 5 + 0.3 + 2 +
        // 0.3 = 7.6 seconds.
        part->runAction(
            repeatForever(sequence({delay(float(shownSeconds)), fadeOut(0.3f), delay(float(hiddenSeconds)), fadeIn(0.3f)})));
    }
}

void AllianceIntroTip::onExit() {
    for (auto* part : parts()) part->stopAllActions();
}

// Nothing in the game calls these: bubbles of a fixed size, and other words for one that stands.

AllianceIntroTip* AllianceIntroTip::create(bool up, Vec2 arrowPosition, std::string_view text) {
    return make<AllianceIntroTip>(up, arrowPosition, text);
}

AllianceIntroTip::AllianceIntroTip(bool up, Vec2 arrowPosition, std::string_view text) {
    // Has to come first: it fills the three members by way of `bindLayout`, and the lines below
    // use them.
    setLayout("AllianceIntroTip");
    setText(text);
    m_arrow->setRotation(up ? 90 : -90);
    m_arrow->setPosition(arrowPosition);
}

void AllianceIntroTip::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_bg, m_arrow, m_tip)); }

void AllianceIntroTip::setText(std::string_view text) {
    m_tip->setString(text);
    if (m_side) autoAjustLayout(around(m_tip->getContentSize()));
}
