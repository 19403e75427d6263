#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// What a gold pack has brought.
class FreeListView : public PopupBaseView {
public:
    static FreeListView* create(int packId) { return engine::makeInitialised<FreeListView>(packId); }
    bool init(int packId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickCollectBtn() { closeSelf(); }

    CCSafeObject<engine::Label> m_goldNumText;
    CCSafeObject<engine::Node> m_infoList;
};
