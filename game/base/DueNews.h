#pragma once

#include "game/base/DeviceTime.h"

#include <functional>

/// Asks the server again when something is due whose time it has told, such as the next wave of a siege: it knows more then.
/// While it still tells the old time, it is asked ever more seldom.
///
///     m_nextWave.askWhenDue(secondsToNextWave(), [this] { askForSiege(); });  // every second
class DueNews {
public:
    void askWhenDue(double secondsLeft, const std::function<void()>& ask);

private:
    int64_t m_askedAt = 0;
    int m_pause = 0;  // seconds from that question to the next; 0 while nothing is due
};
