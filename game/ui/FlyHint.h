#pragma once

#include "engine/scene/Node.h"

#include <string>

/// A banner that tells the player something in passing. The popup controller shows one at a time.
class FlyHint : public engine::Node {
public:
    /// Goes on the screen, and lets the popup controller show the next one at its end.
    virtual void show();

    std::string text;
};
