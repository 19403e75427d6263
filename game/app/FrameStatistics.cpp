/*
 * Counts its own updates, and about once a second turns them and the director's picture number
 * into a line of text.
 */
#include "game/app/FrameStatistics.h"

#include "engine/scene/Director.h"
#include "engine/system/Clock.h"

using namespace engine;

FrameStatistics::FrameStatistics() : m_start(Clock::shared().steadyTime()), m_picture(Director::shared().pictureNumber()) {
    setAnchorPoint({0, 0});
    scheduleUpdate();
    schedule(&FrameStatistics::count, 1);
}

void FrameStatistics::update(float) { ++m_frames; }

void FrameStatistics::count(float) {
    // At least 1 ms, so that the division below never meets a zero. 59 frames in 1003 ms give 58.
    int64_t now = Clock::shared().steadyTime(), passed = std::max<int64_t>(now - std::exchange(m_start, now), 1);
    uint64_t picture = Director::shared().pictureNumber(), drawn = picture - std::exchange(m_picture, picture);
    setString(fmt::format("{} fps, {} drawn", std::exchange(m_frames, 0) * 1000 / passed, drawn));
}
