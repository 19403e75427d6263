#pragma once

#include "engine/base/Values.h"

#include <map>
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

    /// Collects the piece that a queue has forged.
    void startFinishCrtEquip(const std::string& queueUuid);
    /// Whether the player looks at one of the forge's views.
    bool isForgeOpen() const;
    /// Whether he looks at the view where a kind of queue works, see QueueType, and it has opened all the way.
    bool isWorkshopShown(int queueType) const;

    // What the server says: its rules, all that the player owns, and new pieces
    void retInitConf(const engine::Dictionary* settings);
    void retInitData(const engine::Dictionary* data);
    void addEquip(const engine::Array* pieces);
    /// What a forge or a workshop has made.
    void retFinishCrtEquipChina(const engine::Dictionary* params);

    std::map<int, float> m_effectValueMap;  // what the worn pieces add, see Effect
    std::string forgeCost;  // what the piece in the forge has cost
};
