#pragma once

#include "engine/draw/NineSlice.h"
#include "game/ui/popups/PopupBaseView.h"

class ListView;

/// Tells what the next VIP level brings, and offers to activate the state.
class VipActiveView : public PopupBaseView {
public:
    static VipActiveView* create() { return engine::makeInitialised<VipActiveView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showBenefits();
    void onActiveBtnClick();

    CCSafeObject<engine::NineSlice> m_nodeTouch;
    CCSafeObject<engine::Label> m_titleLabel1;
    CCSafeObject<engine::Node> m_nodeList;
    engine::Weak<ListView> m_list;
};
