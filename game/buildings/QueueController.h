#pragma once

#include "engine/base/Object.h"

#include <string>

/// Keeper of the player's work queues.
class QueueController : public engine::Object {
public:
    static QueueController* getInstance();

    /// What names a queue's work, other than a building.
    std::string getKey(int itemId, int type) const;
};
