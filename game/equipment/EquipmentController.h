#pragma once

#include "engine/base/Object.h"

#include <string>

namespace engine {
class Sprite;
}

/// Keeper of the player's equipment.
class EquipmentController : public engine::Object {
public:
    static EquipmentController* getInstance();

    /// Adds the glow of a rare piece around its icon.
    void addParticleByEqId(engine::Sprite* icon, int equipmentId);

    std::string forgeCost;  // what the piece in the forge has cost
};
