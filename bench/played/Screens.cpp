#include "tests/game/screens/Screens.h"
#include "bench/played/Measurements.h"
#include "engine/draw/Texture.h"
#include "engine/system/Window.h"

#include <cstdio>

using namespace engine;

namespace {

constexpr double frameMilliseconds = 16;

/// From the tap to the first frame's draw calls, in the quickest of some games: noise only ever adds.
double millisecondsToOpen(const ScreenEntry& entry, Window& window) {
    constexpr int games = 3;
    TextureCache loaded;  // holds the first game's sheets for the others
    double best = 1e9;
    for (int game = 0; game < games; ++game) {
        ScreenVisit visit(entry, {640, 1136});
        window.present();
        double start = bench::processorMilliseconds();
        expect(visit.open(), entry.name + " opens");
        window.present();
        best = std::min(best, bench::processorMilliseconds() - start);
        loaded = TextureCache::shared();
        visit.settle();
        visit.close();
    }
    return best;
}

}  // namespace

void bench::measureScreens(Window& window) {
    std::multimap<double, std::string, std::greater<>> screens;
    for (auto& entry : Screens::all()) screens.emplace(millisecondsToOpen(entry, window), entry.name);
    const char* title = "slowest screen";
    for (auto& [milliseconds, name] : screens) {
        std::printf("%-14s %7.2f ms to its first frame, of %.0f: %s\n", title, milliseconds, frameMilliseconds, name.c_str());
        title = "  next";
        if (milliseconds <= frameMilliseconds) break;  // all that are too slow have been named
    }
}
