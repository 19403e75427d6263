#pragma once

namespace engine {
class Node;
}

/// Shows a dot for each page around the holder's origin, in place of all that it held. That of the current page, from 0, is lit.
void showPageDots(engine::Node* holder, int count, int current);
