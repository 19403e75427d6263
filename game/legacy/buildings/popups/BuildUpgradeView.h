#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/buildings/BuildingOrder.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/legacy/buildings/popups/UnLockItemCell.h"
#include "game/models/city/BuildingInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

/// What it takes to put up a building in the old city or to raise one by a level, what that brings, and the two ways to begin.
class BuildUpgradeView : public ArcPopupBaseView {
public:
    /// A type of building and the place for it; or a building's key, and 0.
    static BuildUpgradeView* create(int id, int pos) { return engine::makeInitialised<BuildUpgradeView>(id, pos); }
    bool init(int id, int pos);

    // Nothing in the game calls these.
    /// The button that begins the work on this key or type, while it can be tapped.
    engine::Node* getGuideNode(int id) const {
        return (id == m_id || id == type()) && m_upBtn->isEnabled() ? m_upBtn.get() : nullptr;
    }

protected:
    // What differs in the dragon village
    virtual const BuildingGround& ground() const { return BuildingGround::ofCity(); }
    virtual void showBenefits();
    /// False when nothing was sent.
    virtual bool send(int gold, bool atOnce);

    bool isNew() const { return m_pos > 0; }

    int m_id = 0, m_pos = 0;
    BuildingStep m_step;

private:
    struct GainRow {
        CCSafeObject<engine::Node> node;
        CCSafeObject<engine::Label> name, now, increase;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;

    int type() const;
    FunBuildInfo building() const;
    void updateInfo();
    void showStep();
    void showLevel(int level);
    void updateParasInfo();
    bool onShowNextUnlockItem();
    void turnPage(int pages);

    void onCreateOrUpClick();
    void onInstantClick();
    BuildingOrder order() const { return {.building = building(), .isInOldCity = true}; }
    void onLastUp() { start(BuildingStep(building()).missingGold, false); }
    void onOkInstantUp() { start(BuildingStep(building()).instantGold, true); }
    void start(int gold, bool atOnce);

    std::vector<std::string> m_nextUnlocks;
    std::vector<CCSafeObject<UnLockItemCell>> m_unlockCells;
    int m_page = 0;
    Sheets m_sheets{buildingSheet};
    CCSafeObject<ListView> m_list;
    std::array<GainRow, 4> m_gains;
    CCSafeObject<engine::Node> m_mainNode, m_infoList, m_arrowNode, m_lArrow, m_rArrow;
    CCSafeObject<engine::ScrollView> m_iconList;
    CCSafeObject<engine::ControlButton> m_upBtn, m_instantBtn;
    CCSafeObject<engine::Label> m_nameLabel, m_lvLabel, m_nextLvLabel, m_nextLabel, m_nextMsgLabel, m_unlockLable, m_timeLabel,
        m_upBtnMsgLabel, m_btnMsgLabel, m_inBtnGoldNum;
};
