#include "game/buildings/QueueController.h"

QueueController* QueueController::getInstance() {
    static QueueController controller;
    return &controller;
}

std::string QueueController::getKey(int itemId, int type) const { return std::to_string(int64_t(itemId) * 100 + type); }
