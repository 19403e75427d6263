#include "tests/game/screens/Screens.h"
#include "bench/played/Measurements.h"
#include "engine/draw/TextureCache.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Window.h"

#include <chrono>
#include <cstdio>
#include <fstream>

using namespace engine;

namespace {

/// Draws every frame, also those that a screen's table lives through by itself, and times them.
class FrameWatch : public Object {
public:
    explicit FrameWatch(Window& window) : m_window(window) {
        Scheduler::shared().scheduleUpdate(this, INT_MIN, [this](float) { endFrame(); });
    }

    /// The longest of the frames that the player sees while he does something, and in the half second after it.
    double longestWhile(const std::function<void()>& act) {
        endFrame();
        m_longest = 0;
        act();
        for (int frame = 0; frame < Director::framesPerSecond / 2; ++frame) Director::shared().step();
        return m_longest;
    }

private:
    /// What the thread has worked and waited for others. That the machine was busy with other programs doesn't count.
    static double milliseconds() {
        double worked = 0, hindered = 0;  // in nanoseconds
        std::ifstream("/proc/thread-self/schedstat") >> worked >> hindered;
        auto now = std::chrono::steady_clock::now().time_since_epoch();
        return (double(std::chrono::nanoseconds(now).count()) - hindered) / 1e6;
    }

    void endFrame() {
        m_window.present();
        double start = std::exchange(m_start, milliseconds());
        m_longest = std::max(m_longest, m_start - start);
    }

    Window& m_window;
    double m_start = 0, m_longest = 0;
};

/// A new process has no pictures in memory yet. Only the largest of its log-in and of the city are taken over, to save time.
void forgetPictures() {
    static auto& kept = *new TextureCache;
    TextureCache::shared() = {};
    for (auto* path : {"Common/Common_1.png", "Common/Common_4.png", "loadingScene/partner.png", "sky.jpg",
                       "townScene/mainlayerUI_2.png", "townScene/mainlayerUI_8.png", "townScene/mainlayerUI_10.png"})
        TextureCache::shared().add(path, kept.get(path));
}

/// By the milliseconds of its longest frame, each screen that was opened.
using Openings = std::multimap<double, std::string>;

void print(const char* title, const Openings& openings, double mostMilliseconds) {
    auto at = [&](size_t percent) { return std::next(openings.begin(), long((openings.size() - 1) * percent / 100)); };
    std::printf("%-14s %7.2f %7.2f %7.2f ms the median, 95 %% and the longest of %zu, of %.0f\n", title, at(50)->first,
                at(95)->first, at(100)->first, openings.size(), mostMilliseconds);
    for (auto slow = openings.upper_bound(mostMilliseconds); slow != openings.end(); ++slow)
        std::printf("  too slow     %7.2f ms %s\n", slow->first, slow->second.c_str());
}

}  // namespace

/// Opens each popup and full view in a game that has just been logged in to, and once more after closing it. What seems slow is
/// tried again, for noise only ever adds.
void bench::measureScreens(Window& window) {
    constexpr int mostGames = 3;
    constexpr double usualFirst = 8, mostFirst = 32, mostAgain = 4;
    Openings firstOpenings, laterOpenings;
    for (auto& entry : Screens::all()) {
        if (entry.setting.close) continue;  // a scene, or what stands in one
        double first = 1e9, again = 1e9;
        for (int game = 0; game < mostGames && (first > usualFirst || again > mostAgain); ++game) {
            forgetPictures();
            ScreenVisit visit(entry, {640, 1136});
            Ref<FrameWatch> watch = make<FrameWatch>(window);
            auto open = [&] { expect(visit.open(), entry.name + " opens"); };
            first = std::min(first, watch->longestWhile(open));
            visit.settle();
            visit.close();
            again = std::min(again, watch->longestWhile(open));
        }
        firstOpenings.emplace(first, entry.name);
        laterOpenings.emplace(again, entry.name);
    }
    print("screens again", laterOpenings, mostAgain);
    print("screens first", firstOpenings, mostFirst);
}
