#pragma once

namespace engine {
class Node;
}

/// Lets it glitter on both sides of a congratulation, and so many fireworks rise anywhere in the view.
void celebrate(engine::Node* view, engine::Node* left, engine::Node* right, unsigned fireworks);
