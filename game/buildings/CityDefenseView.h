/*
 * Declares the popup of the city wall, which draws its figures from CityFire and keeps none of
 * them itself.
 */
#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/popups/PopupBaseView.h"

/// The city wall: its defence, its repair, its fire.
class CityDefenseView : public PopupBaseView {
public:
    // The key is ignored: the defence and the fire belong to the whole city, not to one building.
    static CityDefenseView* create(int /*buildingKey*/) { return engine::makeInitialised<CityDefenseView>(); }
    bool init();
    void updateInfo();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    void showRepair();
    void showStatus(bool burns);
    void showFire(bool burns);

    void onHelpClick();
    void onClickAddDefense();
    void onFuFeiClick();

    Sheets m_sheets{Sheet::common(8)};
    // Whether the fire is on screen now; showFire acts on a change of it.
    bool m_showsFire = false;
    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2, m_smokeNode, m_wallPicture, m_middleNode, m_fullbar, m_fullTip;
    CCSafeObject<engine::ProgressBar> m_defbar;
    CCSafeObject<engine::Label> m_defbarLabel, m_defMsgLabel, m_statusTxt, m_statusDesc, m_timeDesc, m_fireLabel, m_defLabel,
        m_fuFeiValue;
    CCSafeObject<engine::ControlButton> m_defBtn, m_fufeiBtn;
};
