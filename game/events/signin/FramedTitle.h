#pragma once

namespace engine {
class Label;
class Node;
}  // namespace engine

/// Puts two ornaments, which count from the middle of a title, at its ends.
void frameTitle(const engine::Label* title, engine::Node* left, engine::Node* right);
