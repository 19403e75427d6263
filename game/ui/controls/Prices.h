#pragma once

#include <cstdint>

namespace engine {
class Label;
}

/// Says on a button what it costs in gold. Its layout holds a `<row>` with the gold's picture and this label; what is free says
/// so, needs no picture, and makes the button green.
void showGoldPrice(engine::Label* label, int64_t gold);
