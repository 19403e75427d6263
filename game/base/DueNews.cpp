/*
 * Asks at once when the time has run out, then after pauses of 2, 4, 8, 16, 32 and from then on 60
 * seconds.
 */
#include "game/base/DueNews.h"

void DueNews::askWhenDue(double secondsLeft, const std::function<void()>& ask) {
    constexpr int firstPause = 2, longestPause = 60;
    if (secondsLeft > 0) m_pause = 0;
    if (secondsLeft > 0 || (m_pause > 0 && secondsSince(m_askedAt) < m_pause)) return;
    m_askedAt = deviceTime();
    m_pause = std::clamp(2 * m_pause, firstPause, longestPause);
    ask();
}
