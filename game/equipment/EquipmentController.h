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

    /// Collects the piece that a queue has forged.
    void startFinishCrtEquip(const std::string& queueUuid);
    /// Whether the player looks at one of the forge's views.
    bool isForgeOpen() const;
    /// Whether he looks at the view where a kind of queue works, see QueueType, and it has opened all the way.
    bool isWorkshopShown(int queueType) const;

    std::string forgeCost;  // what the piece in the forge has cost
};
