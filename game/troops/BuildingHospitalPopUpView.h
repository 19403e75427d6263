#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <array>

class CommandBase;

/// The wounded, to choose whom to heal: in the hospital's time, or at once for gold. The choice is
/// `ArmyController::chosenWounded`.
class BuildingHospitalPopUpView : public PopupBaseView {
public:
    static BuildingHospitalPopUpView* create(int buildingKey) {
        return engine::makeInitialised<BuildingHospitalPopUpView>(buildingKey);
    }
    bool init(int buildingKey);

    engine::Node* getGuideNode(std::string_view key) const { return key == "cureBtn" ? m_healthBtn : m_allBtn; }

private:
    /// What the choice costs of one resource.
    struct CostGroup {
        CCSafeObject<engine::Node> node, icon;
        CCSafeObject<engine::Label> text;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    void arrangeCosts();
    void refreshView();
    void showTotals();
    /// Shows what healing costs.
    void refreshTreatNum();
    void showCosts();
    /// Chooses nobody.
    void resetTreatNum();

    void onAllClick();
    /// Chooses as many as can be healed.
    void onSelectClick();
    void onTipBtnClick();
    void onHealthClick();
    void onInstantClick();
    /// Whether the healers are busy, which the player is told then.
    bool tellIfHealersAreBusy() const;
    void heal();
    /// Begins the healing.
    void confirmCallBack();
    void sendCommand(CommandBase* command);
    void healthCallBack();

    SoldierSheets m_sheets;
    int m_buildingKey = 0;
    QuotedPrice m_priceAtOnce{0};
    std::array<CostGroup, 4> m_costs;  // by resource
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listContainer, m_noJnjureTxt, m_tipTxt, m_needNode, m_yesSprite;
    CCSafeObject<engine::Label> m_troopText, m_timeText, m_goldText;
    CCSafeObject<engine::ControlButton> m_allBtn, m_selectBtn, m_healthBtn, m_instantBtn;
};
