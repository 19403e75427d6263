#pragma once

#include "engine/scene/Node.h"

#include <string_view>

namespace CCCommonUtils {

/// A text that rises from a place in a node and fades.
void flyTextOnParent(std::string_view text, engine::Node* parent, engine::Vec2 position, engine::Color3 color);

}  // namespace CCCommonUtils
