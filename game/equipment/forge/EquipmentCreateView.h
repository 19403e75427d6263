#pragma once

#include "game/equipment/EquipColorCell.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/EquipmentScreen.h"
#include "game/equipment/forge/Forging.h"
#include "game/models/lord/EquipInfo.h"

/// The anvil: one recipe with what goes into it, the chance of each colour, and the button that forges it or speeds that up.
class EquipmentCreateView : public EquipmentScreen {
public:
    /// Null for a player who has no building to forge in.
    static EquipmentCreateView* create(int equipmentId) { return engine::makeInitialised<EquipmentCreateView>(equipmentId); }
    bool init(int equipmentId);
    /// Whether the view's opening animation is over.
    bool hasOpened() const { return !getAnimationManager()->isPlaying(); }
    /// Finds a node for the tutorial: "FR3_1" are the materials, "FR3_2" the chances and "FR3_3" the button.
    engine::Node* getGuideNode(std::string_view name) const;
    void goBack() override { playClose(); }
    void playClose();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    const EquipmentInfo& recipe() const;
    bool isOwnWorkRunning() const;
    void playOpen();
    void showRecipe();
    void showState();
    void showIngredients();
    void showOdds();
    void moveFrameTo(int colour);
    void showPrice();
    void showButton();
    std::string whatIsMissing() const;
    void onSecond();
    void onGoodsChanged();
    void onForgingBegun();

    void onClickEquipCrtBtn();
    void offerSpeedUp(const char* question);
    void forge();
    void fetchMaterial(size_t slot);
    void onHelpBtnClick();

    int m_equipmentId = 0;
    bool m_showsOwnWork = false;
    int m_likeliest = -1;  // the colour that is framed
    Forging::Ingredients m_ingredients;
    PropertyLines m_ranges;
    std::vector<CCSafeObject<EquipColorCell>> m_colorCells;
    std::array<CCSafeObject<engine::Node>, 4> m_slots, m_mateNodes;
    std::array<CCSafeObject<engine::Label>, 4> m_mateLabels;
    CCSafeObject<engine::Label> m_equipLabel, m_levelLabel, m_resNumLabel, m_costLabel, m_timeLabel;
    CCSafeObject<engine::Node> m_particleNode, m_newEIconNode, m_baseSlot, m_resEIconNode, m_colorBarNode, m_guide1Node,
        m_guide2Node, m_popNode, m_resIconNode;
    CCSafeObject<engine::NineSlice> m_rectSpr;
    CCSafeObject<engine::ControlButton> m_equipCrtBtn;
};
