#pragma once

#include <functional>
#include <limits>

namespace engine {
class Node;
}

/// What a finger has to do for a tip.
struct TipPress {
    float rest = 0;                                        // seconds before the tip comes
    float reach = std::numeric_limits<float>::infinity();  // how far the finger may stray meanwhile
    bool swallows = false;                                 // whether the touch reaches nothing behind the node
};

/// Explains a node while a finger rests on it. `showTip` makes the tip and puts it where it belongs, or returns null. The tip is
/// removed when the finger lifts or the node goes.
void showTipOnPress(engine::Node* node, std::function<engine::Node*()> showTip, TipPress press = {});
