#pragma once

namespace engine {
class Node;
}

// Boards and lists that take the room they need, and no more.

/// Lowers a node's lower edge; a negative `by` raises it. The upper one stays.
void extendDown(engine::Node* node, float by);
/// Takes room out of a board that has too much of it. Boards that hold this one shrink with it, and what stands on their lower
/// part comes along. A popup stays in the middle.
void shortenBoard(engine::Node* board, float by);
