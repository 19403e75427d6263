/*
 * Gives a button the same title, title colour or background in its normal, highlighted and
 * disabled states with one call.
 */
#include "game/ui/controls/Buttons.h"

#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace CCCommonUtils {

namespace {

constexpr ControlState states[] = {ControlState::Normal, ControlState::Highlighted, ControlState::Disabled};

}  // namespace

void setButtonTitle(ControlButton* button, std::string_view text) {
    for (auto state : states) button->setTitle(text, state);
}

void setButtonTitleColor(ControlButton* button, Color3 color) {
    for (auto state : states) button->setTitleColor(color, state);
}

void setButtonTitlePoint(ControlButton* button, Vec2 point) {
    auto* title = button->getTitleLabel();
    // With the anchor in its middle, the title stays centred on the point whatever its length.
    title->setAnchorPoint({0.5f, 0.5f});
    title->setPosition(point);
}

void setButtonSprite(ControlButton* button, std::string_view frameName) {
    // A null button or an empty name changes nothing here; the title functions need a button.
    if (!button || frameName.empty()) return;
    for (auto state : states) button->setBackground(CCLoadSprite::getSF(frameName), state);
}

}  // namespace CCCommonUtils
