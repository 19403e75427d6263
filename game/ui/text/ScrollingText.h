#pragma once

#include <string_view>

namespace engine {
class Label;
class Node;
}  // namespace engine

/// Fills a node with a text of any length. What does not fit can be scrolled to: the text ends between two lines then, and an
/// arrow below says that it goes on.
void showScrollingText(engine::Node* place, engine::Label* text);
/// Writes a text of any length on a dialog's parchment. What does not fit can be scrolled to.
void showScrollingText(engine::Node* place, std::string_view text);
