#pragma once

#include <cstdint>
#include <optional>

namespace engine {

/// The one clock everybody reads. It follows the system until someone sets it: from then on only frames move it, so that a
/// test or a recorded run sees the same times whenever it runs.
class Clock {
public:
    static Clock& shared();

    /// Milliseconds since 1970. It jumps when the player sets the device's clock.
    int64_t wallTime() const;
    /// Milliseconds since some moment of the past. It never jumps: good for measuring how long something takes.
    int64_t steadyTime() const;
    /// Seconds that all frames until now have taken. It stands still within a frame.
    double frameTime() const { return m_frameTime; }

    /// Takes the clock out of the system's hands.
    void setWallTime(int64_t milliseconds);
    void followSystem() { m_setTime.reset(); }

    /// Lets time pass: the director does so with each frame's, and tests skip hours with it.
    void step(double seconds);

private:
    double m_frameTime = 0;
    std::optional<int64_t> m_setTime;  // nothing while it follows the system
    double m_secondsSinceSet = 0;
};

/// How long the calling thread has worked, however busy the device is.
double secondsWorked();

}  // namespace engine
