#pragma once

namespace engine {
class Node;
}

/// Adds glitter on both sides of a congratulation, and so many fireworks anywhere in the view.
void celebrate(engine::Node* view, engine::Node* left, engine::Node* right, unsigned fireworks);
