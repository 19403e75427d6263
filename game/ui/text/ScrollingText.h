#pragma once

#include <string_view>

namespace engine {
class Node;
}

/// Fills a node of a dialog with a text of any length, which scrolls where it does not fit.
void showScrollingText(engine::Node* place, std::string_view text);
