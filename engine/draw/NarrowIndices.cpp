/*
 * Rewrites 32-bit indices triangle by triangle as distances from a run's first vertex, and starts
 * a new run wherever a triangle doesn't fit the current one.
 */
#include "engine/draw/NarrowIndices.h"

#include <algorithm>

namespace engine {

std::vector<NarrowRun> narrowIndices(const Canvas& canvas, std::vector<uint16_t>& narrow) {
    std::vector<NarrowRun> runs;
    auto wide = canvas.indices();
    narrow.resize(wide.size());
    for (uint32_t call = 0; call < canvas.calls().size(); ++call) {
        auto& drawn = canvas.calls()[call];
        // Starts empty for each call, so no run reaches across two calls.
        NarrowRun* run = nullptr;
        for (uint32_t i = drawn.firstIndex; i < drawn.firstIndex + drawn.indexCount; i += 3) {
            auto [lowest, highest] = std::minmax({wide[i], wide[i + 1], wide[i + 2]});
            // The lower bound is tested first, so the unsigned subtraction can't wrap. A run
            // opened by the triangle 70000, 70001, 70002 stores 0, 1, 2.
            if (!run || lowest < run->firstVertex || highest - run->firstVertex > UINT16_MAX)
                run = &runs.emplace_back(call, i, 0, lowest);
            for (uint32_t corner = i; corner < i + 3; ++corner) narrow[corner] = uint16_t(wide[corner] - run->firstVertex);
            run->indexCount += 3;
        }
    }
    return runs;
}

}  // namespace engine
