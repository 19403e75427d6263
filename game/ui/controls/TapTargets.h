#pragma once

namespace engine {
class Node;
}

/// Whether a tap on the node may do something: it is a widget that takes touches, a row of a list, or has a tap handler.
bool isTapTarget(const engine::Node* node);
