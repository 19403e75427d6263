#pragma once

#include <optional>

/// Says when frames are due: sixty a second without drift. A little lateness is made up for, a pause is forgotten.
class FramePacer {
public:
    /// How many frames the program has to live through at this moment, in seconds of any steady clock.
    int framesDue(double now);
    /// When the next frame is due.
    double nextFrame() const { return m_next.value_or(0); }

private:
    std::optional<double> m_next;
};
