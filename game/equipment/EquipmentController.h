#pragma once

#include "engine/base/Object.h"

#include <string>

/// Keeper of the player's equipment.
class EquipmentController : public engine::Object {
public:
    static EquipmentController* getInstance();

    std::string forgeCost;  // what the piece in the forge has cost
};
