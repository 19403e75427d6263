#pragma once

#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"

/// The player's first queue of a type.
inline QueueInfo& queueOf(int type) { return *queues().findOfType(type); }
/// Until its work is done.
inline int secondsLeft(int queueType) { return QueueProgress(&queueOf(queueType)).secondsLeft; }
