/*
 * Counts the frames due since the last call by stepping one stored due time forward.
 */
#include "host/desktop/FramePacer.h"

#include "engine/scene/Director.h"

namespace {

constexpr double frameSeconds = 1. / engine::Director::framesPerSecond;
constexpr int mostFramesAtOnce = 5;

}  // namespace

int FramePacer::framesDue(double now) {
    double next = m_next.value_or(now);
    // A lag of 2.5 frames gives three frames; beyond five, the lag is dropped for one.
    if (now - next > mostFramesAtOnce * frameSeconds) next = now;
    int frames = 0;
    for (; next <= now; next += frameSeconds) ++frames;
    m_next = next;
    return frames;
}
