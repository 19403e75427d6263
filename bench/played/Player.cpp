/*
 * Drives a whole game frame by frame and reports processor time, draw calls, memory and node
 * count. measure builds on live, which runs the act, the director's step and the window's present
 * in this order, so that input from the act is there before the frame is worked out.
 */
#include "bench/played/Player.h"

#include "bench/played/Measurements.h"
#include "engine/draw/Renderer.h"
#include "engine/system/Window.h"

#include <cstdio>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

using namespace engine;

namespace {

size_t countNodes(const Node* node) {
    size_t count = 1;
    for (auto& child : node->getChildren()) count += countNodes(child);
    return count;
}

size_t residentBytes() {
    // The first two fields of statm are the total and the resident size; the total is read only to
    // get past it.
    size_t mapped = 0, resident = 0;  // in pages
    std::ifstream("/proc/self/statm") >> mapped >> resident;
    return resident * size_t(getpagesize());
}

}  // namespace

/// A frame reaches from the player's finger to the draw calls handed over.
void bench::Player::live(int frames, const std::function<void()>& act) {
    while (frames-- > 0) {
        act();
        Director::shared().step();
        m_window.present();
    }
}

void bench::Player::measure(const char* name, int allowedMilliseconds, const std::function<void()>& act) {
    constexpr int seconds = 10;
    double best = 1e9, longest = 0;
    size_t mostCalls = 0;
    // A round is a fixed number of frames, not a second of real time. best is the lowest average
    // of a round, longest the slowest single frame of all rounds.
    for (int round = 0; round < seconds; ++round) {
        double start = processorMilliseconds(), end = start;
        for (int i = 0; i < second; ++i) {
            live(1, act);
            // exchange stores the new end and returns the old one, so frames are timed back to
            // back: ends of 5.0 and 7.5 give 2.5 ms.
            double before = std::exchange(end, processorMilliseconds());
            longest = std::max(longest, end - before);
            mostCalls = std::max<size_t>(mostCalls, m_window.renderer().lastFrame().drawCalls);
        }
        best = std::min(best, (end - start) / second);
    }
    std::printf("%-13s %8.2f ms a frame, of %d %9zu draw calls %7.2f ms the longest\n", name, best, allowedMilliseconds,
                mostCalls, longest);
}

void bench::Player::printSize(const std::string& when) {
    // uordblks leaves out the blocks that malloc maps on their own, so hblkhd is added to it.
    auto heap = mallinfo2();
    std::printf("after %-12s %7zu KB in use %7zu KB resident %6zu nodes\n", when.c_str(), (heap.uordblks + heap.hblkhd) / 1024,
                residentBytes() / 1024, countNodes(Director::shared().getRunningScene()));
}
