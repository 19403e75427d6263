#pragma once

#include <optional>

namespace engine {

/// The seconds since some moment. They only grow, whatever happens to the device's clock.
double steadySeconds();

/// Says when frames are due: sixty a second without drift, on a screen of any speed. A little lateness is made up for, a pause is
/// forgotten.
class FramePacer {
public:
    /// How many frames the program has to live through at this moment, in steady seconds.
    int framesDue(double now);
    /// When the next frame is due.
    double nextFrame() const { return m_next.value_or(0); }

private:
    std::optional<double> m_next;
};

}  // namespace engine
