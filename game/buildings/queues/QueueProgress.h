#pragma once

#include "game/common/Percent.h"
#include "game/models/State.h"

#include <algorithm>
#include <climits>

/// How far a queue's work is now; that of a missing queue is done.
struct QueueProgress {
    explicit QueueProgress(const QueueInfo* queue) {
        if (!queue || queue->updateTime <= 0) return;
        double now = std::max<double>(gameTime(), queue->startTime);  // the server's clock may be ahead
        secondsLeft = int(std::clamp<double>(queue->updateTime - now, 0, INT_MAX));
        percent = percentDone(secondsLeft, queue->updateTime - queue->startTime);
    }

    int secondsLeft = 0;
    float percent = 100;
};
