#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <array>

/// All about one type of soldier or fort, with a panel to dismiss some.
class SoldierInfoView : public ArcPopupBaseView {
public:
    /// Opened from the fort workshop, it shows only the values that forts have.
    static SoldierInfoView* create(const ArmyInfo* type, int buildingKey) {
        return engine::makeInitialised<SoldierInfoView>(type, buildingKey);
    }
    bool init(const ArmyInfo* type, int buildingKey);

private:
    struct Feature {
        CCSafeObject<engine::ControlButton> button;
        CCSafeObject<engine::Label> name, description;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void showValues(const ArmyInfo& type, bool isInWorkshop);
    void showFeature(const ArmyInfo& type, int index);
    void endBelowValues();
    void showCount();
    void showDismissPanel(bool shown);

    void onInfoDetailClick(engine::Object* button, engine::ControlEvent);
    void onOkclick();
    void dismiss();

    SoldierSheets m_sheets;
    std::string m_id;
    bool m_isFort = false;
    std::array<Feature, 2> m_features;  // active, passive
    // "jiegu" is the dismissal.
    CCSafeObject<engine::Node> m_touchNode, m_icon, m_iconSp, m_valuesField, m_values, m_jieguNode, m_dismissShade,
        m_sliderContainer;
    CCSafeObject<engine::Label> m_nameTxt, m_numTxt, m_numValue, m_description;
    CCSafeObject<engine::ControlButton> m_jieguSp, m_okBtn;
    CCSafeObject<CountSlider> m_count;
};
