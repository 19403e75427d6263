#include "engine/scene/FramePacer.h"

#include "engine/scene/Director.h"

#include <chrono>

namespace engine {

namespace {

constexpr double frameSeconds = 1. / Director::framesPerSecond;
constexpr int mostFramesAtOnce = 5;
constexpr double earliness = frameSeconds / 4;  // a screen of sixty pictures a second shows each never quite on time

}  // namespace

double steadySeconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

int FramePacer::framesDue(double now) {
    double next = m_next.value_or(now);
    if (now - next > mostFramesAtOnce * frameSeconds) next = now;
    int frames = 0;
    for (; next <= now + earliness; next += frameSeconds) ++frames;
    m_next = next;
    return frames;
}

}  // namespace engine
