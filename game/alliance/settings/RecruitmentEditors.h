#pragma once

#include "engine/widgets/EditBox.h"
#include "game/alliance/settings/SettingEditor.h"
#include "game/base/CCSafeObject.h"

/// The castle level and the power that applicants need. An open alliance asks for neither.
class RestrictionEditor : public SettingEditor, public engine::EditBoxDelegate {
public:
    RestrictionEditor();
    void open() override;
    void followRecord() override;

    /// Locks the boxes while the alliance is open to all, which takes no restrictions. What is typed stays in its box.
    void followRecruitment();
    /// Offers to save, from now on, only when a box differs from the alliance's record.
    void watchChanges() { m_watchesChanges = true; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox*, const std::string&) override { checkAllianceRestrictChange(); }
    void editBoxEnded(engine::EditBox* box) override;
    void checkAllianceRestrictChange();
    /// Saves the restrictions.
    void onStrictBtnclick();

    bool m_watchesChanges = false;
    std::string m_castle, m_power;  // as the boxes began
    CCSafeObject<engine::EditBox> m_castleEditBox, m_powerEditBox;
    CCSafeObject<engine::ControlButton> m_strictBtn;
};

/// Whether anybody may join or the officers decide, by two boxes to tick or a switch to drag, above the restrictions.
class RecruitmentEditor : public SettingEditor {
public:
    RecruitmentEditor();
    void open() override;
    void followRecord() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showRecruitment();
    void showSwitch(bool isOpen);
    bool grabSwitch(engine::Touch* touch);
    void dragSwitch(engine::Touch* touch);
    void releaseSwitch(bool isTapped);
    void boxGroup1CallBack() { MtouchBtnss(true); }
    void boxGroup2CallBack() { MtouchBtnss(false); }
    /// Opens the alliance to all, or closes it.
    void MtouchBtnss(bool opens);
    void send(bool isOpen);

    CCSafeObject<RestrictionEditor> m_restrictions = engine::make<RestrictionEditor>();
    int64_t m_lastTouchTime = 0;  // milliseconds
    bool m_isDragging = false;
    bool m_isSending = false;
    /// 1 is for an alliance that is open to all, 2 for one that is not.
    CCSafeObject<engine::ControlButton> m_boxGroup1, m_boxGroup2;
    CCSafeObject<engine::Sprite> m_yesSpr1, m_yesSpr2;
    /// The switch and its knob.
    CCSafeObject<engine::NineSlice> m_touchBtnBg, m_touchBtn1;
    /// Beside the switch: 1 while it is closed, 2 while it is open.
    CCSafeObject<engine::Label> m_touchTxt1, m_touchTxt2;
};
