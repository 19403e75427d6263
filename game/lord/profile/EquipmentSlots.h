#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/ui/layout/CCAniNode.h"

/// What a lord wears, in eight places around this node's origin. The player's own places lead to what he could wear instead.
class EquipmentSlots : public CCAniNode {
public:
    /// `other` is null for the player himself.
    explicit EquipmentSlots(PlayerInfo* other);

    engine::Node* slotOf(int site) const { return m_slots[site].ground; }

private:
    struct Slot {
        CCSafeObject<engine::Node> ground, holder, redDot, levelGround;
        CCSafeObject<engine::Label> level;
    };

    void bindLayout(engine::LayoutBinder& layout) override;

    void refresh();
    /// The kinds of the pieces that the lord wears, by site.
    std::map<int, int> wornItems() const;
    void onRefreshEquip();
    void showPiece(int site, int itemId);
    void showEmpty(int site);
    void updateEquipTips();
    void onSlotTap(int site);
    void onClickEquip(int site);
    /// Names what another player wears.
    void onShowEquipTip(int site);

    CCSafeObject<PlayerInfo> m_other;
    std::array<Slot, EquipmentInfo::sites> m_slots;
    CCSafeObject<engine::Node> m_particle7, m_lockL, m_receiveGlow, m_equipTipNode;
    CCSafeObject<engine::Label> m_equipTipLabel;
};
