#pragma once

#include "engine/scene/Node.h"

#include <string_view>

namespace CCCommonUtils {

/// Loads a layout, in its large variant where the device has the screen for it.
engine::Node* createNode(std::string_view fileName);

}  // namespace CCCommonUtils
