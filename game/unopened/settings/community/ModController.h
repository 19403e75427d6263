#pragma once

#include "engine/base/Object.h"
#include "game/base/PlayerObjects.h"

/// What the moderator's screens keep between them.
class ModController : public engine::Object {
public:
    static ModController* getInstance() { return PlayerObjects::get<ModController>(); }

    double nextGoldTime = 0;  // map's clock; 0 while it is not known
    int goldAmount = 0;       // "modGoldAmount"
    int chosenServerId = 0;   // the kingdom whose moderators are managed
};

inline ModController& moderation() { return *ModController::getInstance(); }
