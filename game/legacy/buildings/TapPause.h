#pragma once

#include "engine/scene/Node.h"

/// The short pause after each tap on the map of a `BuildingScene`. A finger that comes down in it counts for nothing, however
/// late it is lifted.
class TapPause : public engine::Node {
public:
    /// A finger has come down. Answers whether it counts.
    bool begin() { return m_counts = !m_isPause; }
    /// The finger is lifted. Answers whether that was a tap, after which the next pause begins.
    bool end() {
        constexpr float seconds = 0.5f;
        if (!std::exchange(m_counts, false)) return false;
        m_isPause = true;
        scheduleOnce(&TapPause::over, seconds);
        return true;
    }

private:
    void over(float) { m_isPause = false; }

    bool m_counts = false, m_isPause = false;
};
