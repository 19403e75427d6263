#pragma once

#include "game/buildings/queues/QueueController.h"

/// The player's first queue of a type.
inline QueueInfo& queueOf(int type) { return *queues().findOfType(type); }
/// Until its work is done.
inline int secondsLeft(int queueType) { return int(queueOf(queueType).updateTime - queueOf(queueType).getTime()); }
