#pragma once

#include "engine/draw/Canvas.h"

#include <cstdint>
#include <vector>

namespace engine {

/// A part of a draw call whose indices fit into 16 bits when they are counted from a vertex of its own.
struct NarrowRun {
    uint32_t call = 0;
    uint32_t firstIndex = 0;
    uint32_t indexCount = 0;
    uint32_t firstVertex = 0;
};
/// Writes the canvas's indices to `narrow`, for chips that know only 16 bits, and returns the runs to draw them in.
std::vector<NarrowRun> narrowIndices(const Canvas& canvas, std::vector<uint16_t>& narrow);

}  // namespace engine
