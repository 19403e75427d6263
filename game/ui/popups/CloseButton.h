#pragma once

namespace engine {
class Node;
}

/// Puts the cross that closes a popup on the upper right corner of a board that has come without one, as from a script.
void addCloseButton(engine::Node* board);
