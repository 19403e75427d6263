#pragma once

namespace engine {
class Node;
}

/// The bowl alone, below a place for flames.
void addTorchBowl(engine::Node* place);
/// Lets a fire burn in a bowl, where a layout has a place for its flames.
void lightTorch(engine::Node* place);
