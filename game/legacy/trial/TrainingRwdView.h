#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Ends a trial, with the trophies for the monsters that were beaten.
class TrainingRwdView : public PopupBaseView {
public:
    /// Null unless the attacks are used up, or a chest waits with some left.
    static TrainingRwdView* create() { return engine::makeInitialised<TrainingRwdView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTiers(const std::vector<int>& trophies);
    void onOkClick();

    Sheets m_sheets{Sheet::common(502)};
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_vipLv, m_rwdInfoLabel;
    CCSafeObject<engine::Node> m_congratureNode, m_particleNode1, m_particleNode2, m_listNode;
    CCSafeObject<engine::ControlButton> m_okBtn;
};
