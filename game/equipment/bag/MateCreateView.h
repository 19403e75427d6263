#pragma once

#include "game/base/CCSafeObject.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/ui/popups/PopupBaseView.h"

/// Combines four materials of one quality into one of the next; or four pieces of equipment.
class MateCreateView : public PopupBaseView {
public:
    static constexpr int needed = MaterialCreateCommand::needed;

    /// `itemId` is what goes in.
    static MateCreateView* create(int itemId, MaterialCreateCommand::Mode mode = MaterialCreateCommand::Materials) {
        return engine::makeInitialised<MateCreateView>(itemId, mode);
    }
    bool init(int itemId, MaterialCreateCommand::Mode mode);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showState();

    int countOf(int itemId) const;
    int product() const { return m_itemId + 1; }
    bool hasNextColour() const;
    bool canCombine() const { return hasNextColour() && countOf(m_itemId) >= needed; }
    void findFamily();
    void select(int itemId);
    void showCounts();
    void onGoodsChanged();
    void showFamily();
    void showSlots();

    void playCanCrtParticle(float);
    void playEndCrtParticle();
    void celebrate();

    void onMemberTap(size_t index);
    void onSlotTap(int index);
    void gotoWorkShop();
    /// Plays the combining. `startMateCrt` follows half a second later.
    void onClickCrtBtn();
    /// Combines the materials.
    void startMateCrt(float);

    int m_itemId = 0;
    MaterialCreateCommand::Mode m_mode{};
    std::vector<int> m_family;  // the lowest quality first
    Sheets m_sheets{Sheet::common(305)};
    std::array<CCSafeObject<engine::Node>, 6> m_members, m_memberIcons, m_productMarks;
    std::array<CCSafeObject<engine::Label>, 6> m_memberCounts;
    std::array<CCSafeObject<engine::Node>, needed> m_places, m_inputs;
    std::array<CCSafeObject<engine::Label>, needed> m_inputNames;
    /// In these names, 1 stands for what goes in, 2 and 5 for the product.
    CCSafeObject<engine::Node> m_mateNode5, m_popNode, m_textFlyNode, m_bottomNode, m_iconNode1, m_iconNode2;
    CCSafeObject<engine::Label> m_mateName5, m_num1Label, m_num2Label, m_needLabel;
    CCSafeObject<engine::ControlButton> m_crtBtn;
};
