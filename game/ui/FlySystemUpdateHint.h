#pragma once

#include "engine/scene/Node.h"

#include <string_view>

/// A banner at the upper edge: news of the server, or a tip.
class FlySystemUpdateHint : public engine::Node {
public:
    /// A tip that passes by once.
    static FlySystemUpdateHint* createLocal(std::string_view text);
};
