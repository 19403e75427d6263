#pragma once

#include "engine/scene/Node.h"

/// The short pause after each tap on the map of a `BuildingScene`. A finger that comes down in it counts for nothing, however
/// late it is lifted.
class TapPause : public engine::Node {
public:
    /// A finger has come down, on the map or on what covers it. Returns whether it counts.
    bool begin(bool isCovered = false) { return m_counts = m_touchEnabled && !isCovered; }
    /// The finger is lifted. Returns whether that was a tap, after which the next pause begins.
    bool end() {
        constexpr float seconds = 0.5f;
        if (!std::exchange(m_counts, false)) return false;
        m_touchEnabled = false;
        scheduleOnce(&TapPause::unLockTouch, seconds);
        return true;
    }

private:
    void unLockTouch(float) { m_touchEnabled = true; }

    bool m_touchEnabled = true;
    bool m_counts = false;  // the finger that is down
};
