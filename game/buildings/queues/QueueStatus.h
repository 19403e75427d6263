#pragma once

#include "game/models/State.h"

/// How things stand with a queue.
namespace QueueStatus {

/// The server keeps a queue from the player by this key.
inline bool isHidden(const QueueInfo& queue) { return queue.key == "999"; }

inline bool hasWork(const QueueInfo& queue) { return !queue.key.empty() && !isHidden(queue); }
inline bool isRunning(const QueueInfo& queue) { return hasWork(queue) && queue.updateTime > gameTime(); }
/// Whether work is over on the server as well: the game counts whole seconds, and can be ahead by a part of one.
inline bool isOver(const QueueInfo& queue) { return hasWork(queue) && queue.updateTime < gameTime(); }

inline bool trainsSoldiers(const QueueInfo& queue) {
    return queue.type == QueueType::Training || (queue.type >= QueueType::Training2 && queue.type <= QueueType::Training4);
}

}  // namespace QueueStatus
