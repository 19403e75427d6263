/*
 * Plays the timelines of a loaded layout by moving a frame counter and showing all tracks at it.
 * Starting sets the range and schedules update, which advances the counter, shows the frame, makes
 * the calls it has passed and then loops or ends. Each start and stop raises m_runs, by which a
 * step notices that a handler has taken over.
 */
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutFile.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace engine {

LayoutAnimation* LayoutAnimation::of(const Node* root) {
    if (!root) return nullptr;
    for (auto& child : root->getChildren())
        if (auto* animation = dynamic_cast<LayoutAnimation*>(child.get())) return animation;
    return nullptr;
}

bool LayoutAnimation::has(std::string_view name) const {
    return std::ranges::find(m_file->timelines, name, &LayoutTimeline::name) != m_file->timelines.end();
}

bool LayoutAnimation::play(std::string_view name) {
    auto timeline = std::ranges::find(m_file->timelines, name, &LayoutTimeline::name);
    if (timeline == m_file->timelines.end()) return false;
    m_current = timeline->name;
    // A timeline that runs backwards, say from 30 to 10, still uses the keys from 10 to 30.
    std::tie(m_firstKey, m_lastKey) = std::minmax(timeline->first, timeline->last);
    run(timeline->first, timeline->last, timeline->loops);
    return true;
}

void LayoutAnimation::playFrames(int first, int last, bool loops) {
    m_current.clear();
    m_firstKey = INT_MIN;
    m_lastKey = INT_MAX;
    run(first, last, loops);
}

void LayoutAnimation::run(int first, int last, bool loops) {
    if (!getParent()) return;  // the root has let go of the animation
    ++m_runs;
    m_first = first;
    m_last = last;
    m_loops = loops;
    m_frame = float(first);
    m_playing = m_beginning = true;
    show();
    scheduleUpdate();
}

void LayoutAnimation::showFrame(int frame) {
    if (!getParent()) return;
    stop();
    m_firstKey = INT_MIN;
    m_lastKey = INT_MAX;
    m_frame = float(frame);
    show();
}

void LayoutAnimation::stop() {
    ++m_runs;
    m_playing = false;
    unscheduleUpdate();
}

void LayoutAnimation::cleanup() {
    stop();
    Node::cleanup();
}

void LayoutAnimation::show() {
    for (auto& moving : m_moving) moving.track->show(*moving.node, m_frame, m_firstKey, m_lastKey);
}

void LayoutAnimation::update(float seconds) {
    constexpr float framesPerSecond = 60, rounding = 1e-2f;
    float from = m_frame, way = std::abs(float(m_last) - m_frame), step = seconds * framesPerSecond * std::max(m_speed, 0.f);
    // The slack of a hundredth of a frame keeps a step that rounding made slightly too short from
    // costing one more update. With frame 29 of 30 and a step of 0.9999, the run ends now.
    bool ends = step + rounding >= way;
    m_frame = ends ? float(m_last) : m_frame + (m_last > m_first ? step : -step);
    show();

    unsigned run = m_runs;
    makeCalls(from, m_frame, std::exchange(m_beginning, false));
    // A handler may have started or stopped something; its new state must not be overwritten here.
    if (!ends || run != m_runs) return;
    if (m_loops && m_first != m_last) {
        m_frame = float(m_first);
        // The first frame's calls are made by the next update. A loop over a single frame doesn't
        // get here and ends like a plain run.
        m_beginning = true;
        return;
    }
    stop();
    // Called through a copy, since the function may set another completion while it runs.
    if (auto done = m_completion) done();
}

void LayoutAnimation::makeCalls(float from, float to, bool fromIncluded) {
    unsigned run = m_runs;
    for (size_t i = 0; i < m_calls.size() && run == m_runs; ++i) {
        auto frame = float(m_calls[i].frame);
        // The start is left out and the end counted, so neighbouring steps don't make a call
        // twice: from 4 to 6 it makes those at 5 and 6, from 6 to 4 those at 5 and 4.
        bool passed = from <= to ? frame > from && frame <= to : frame < from && frame >= to;
        if (passed || (fromIncluded && frame == from)) m_calls[i].function();
    }
}

}  // namespace engine
