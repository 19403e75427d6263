#pragma once

#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/marches/MarchTarget.h"

/// Tells how many soldiers an ally's city can still take, and leads on to sending them.
class YuanJunTipView : public PopupBaseView {
public:
    static YuanJunTipView* create(int tileIndex) { return engine::makeInitialised<YuanJunTipView>(tileIndex); }
    bool init(int tileIndex);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForRoom();
    void showRoom(NetResult* result);
    /// Lets the player choose the soldiers to send.
    void onSendClick();
    void onCancelClick() { closeSelf(); }

    MarchTarget m_host;
    int m_room = 0;
    CCSafeObject<engine::NineSlice> m_bg, m_numNode;
    CCSafeObject<engine::Label> m_tipTxt1, m_numTxt;
    CCSafeObject<engine::ControlButton> m_sendBtn;
};
