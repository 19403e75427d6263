#pragma once

namespace engine {
class Node;
}

/// A finger that goes further drags.
inline constexpr float longestTap = 30;

/// Whether a tap on the node may do something: it is a widget that takes touches, a row of a list, or has a tap handler.
bool isTapTarget(const engine::Node* node);
