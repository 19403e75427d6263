#pragma once

#include "game/alliance/joining/AllianceFacts.h"
#include "game/base/CCSafeObject.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// Offers the alliances that `ShakeController` holds, one for each shake.
class QoAllianceShakeLayer : public PopupBaseView {
public:
    /// Null when none is left.
    static QoAllianceShakeLayer* create() { return engine::makeInitialised<QoAllianceShakeLayer>(); }
    bool init();

    /// Lets the next alliance fly in.
    void refesh();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    bool showNext();
    void showTip();
    void moveTip(float);
    void onClickOKBtn();
    void onClickCloseBtn() { closeSelf(); }

    Sheets m_sheets{Sheet::common(7), Sheet::common(511)};
    CCSafeObject<AllianceInfo> m_alliance;
    AllianceFacts m_facts;
    engine::Vec2 m_flagPlace;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Node> m_msgNode, m_parentClipNode;
    CCSafeObject<engine::Label> m_msg;
    CCSafeObject<engine::ControlButton> m_okBtn;
    CCSafeObject<engine::Sprite> m_shakebtn;
};
