#pragma once

#include "engine/scene/Node.h"

#include <string_view>

/// The bubble that explains an item.
class StoreMallCellTipNew : public engine::Node {
public:
    /// Null when there is nothing to tell. The caller places it.
    static StoreMallCellTipNew* create(std::string_view itemId);
};
