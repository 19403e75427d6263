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

    /// Whether the player has something to wear at one of the eight places of the body.
    bool IsExsitRealEquipBySite(int site) const;
    /// What is worn there, by its uid; empty for nothing.
    std::string FindOnEquipBySite(int site) const;
    /// Whether something new can be worn at a place; at any for -1.
    bool isShowEquipTips(int site) const;
    /// Adds the glow of a rare piece around its icon.
    void addParticleByEqId(engine::Sprite* icon, int equipmentId);

    std::string forgeCost;  // what the piece in the forge has cost
};
