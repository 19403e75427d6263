#pragma once

#include "engine/widgets/ControlButton.h"

#include <string_view>

/// Buttons dressed alike in all their states.
namespace CCCommonUtils {

void setButtonTitle(engine::ControlButton* button, std::string_view text);
/// Sets where the middle of the title lies.
void setButtonTitlePoint(engine::ControlButton* button, engine::Vec2 point);
void setButtonSprite(engine::ControlButton* button, std::string_view frameName);

// Nothing in the game calls these.
void setButtonTitleColor(engine::ControlButton* button, engine::Color3 color);

}  // namespace CCCommonUtils
