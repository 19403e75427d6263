#pragma once

namespace engine {
class Node;
}

/// Lets a fire burn in a bowl, where a layout has a place for its flames.
void lightTorch(engine::Node* place);
