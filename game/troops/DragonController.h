#pragma once

#include "engine/base/Values.h"

/// Keeper of the player's dragons.
class DragonController : public engine::Object {
public:
    static DragonController* getInstance();

    void setDragonDataFromServer(const engine::Dictionary* data);
};
