#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Tells a player who has never been in an alliance why he should join one.
class AlertAddAllianceView : public PopupBaseView {
public:
    static AlertAddAllianceView* create() { return engine::makeInitialised<AlertAddAllianceView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void leaveAsMember();
    /// Leads to the list of alliances.
    void onInstantClick();
    void onCloseClick() { closeSelf(); }

    CCSafeObject<engine::NineSlice> m_clickNode;
    /// The gold that joining brings.
    CCSafeObject<engine::Label> m_txt2;
};
