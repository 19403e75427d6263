#pragma once

#include "engine/scene/Node.h"

#include <string_view>

/// Short messages to the player.
namespace CCCommonUtils {

/// A banner in the middle of the screen.
void flyHint(std::string_view icon, std::string_view title, std::string_view text);
/// A text that rises from a place in a node and fades.
void flyTextOnParent(std::string_view text, engine::Node* parent, engine::Vec2 position, engine::Color3 color);

}  // namespace CCCommonUtils
