#pragma once

namespace engine {
class Label;
class Node;
}  // namespace engine

/// Puts two ornaments at the ends of a title. Their places count from its middle.
void frameTitle(const engine::Label* title, engine::Node* left, engine::Node* right);
