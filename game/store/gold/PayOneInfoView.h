#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// What the first purchase will bring on top, and the way to the store.
class PayOneInfoView : public PopupBaseView {
public:
    static PayOneInfoView* create() { return engine::makeInitialised<PayOneInfoView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onStoreClick();

    CCSafeObject<engine::Node> m_listNode;
};
