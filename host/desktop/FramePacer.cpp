#include "host/desktop/FramePacer.h"

namespace {

constexpr double frameSeconds = 1. / 60;
constexpr int mostFramesAtOnce = 5;

}  // namespace

int FramePacer::framesDue(double now) {
    if (m_next < 0 || now - m_next > mostFramesAtOnce * frameSeconds) m_next = now;
    int frames = 0;
    for (; m_next <= now; m_next += frameSeconds) ++frames;
    return frames;
}
