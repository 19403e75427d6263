#include "game/buildings/QueueController.h"

#include "game/app/PlayerObjects.h"

QueueController* QueueController::getInstance() { return PlayerObjects::get<QueueController>(); }

std::string QueueController::getKey(int itemId, int type) const { return std::to_string(int64_t(itemId) * 100 + type); }
