#pragma once

#include <initializer_list>

namespace engine {
class Node;
}

/// Adds the bowl alone, below a place for flames.
void addTorchBowl(engine::Node* place);
/// Lets a fire burn in a bowl, where a layout has a place for its flames.
void lightTorch(engine::Node* place);
/// Lights fires that flare up, or are blown out for a moment, when they are tapped.
void lightLivelyTorches(std::initializer_list<engine::Node*> places);
