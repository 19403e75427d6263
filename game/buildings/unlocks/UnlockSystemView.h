#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lists the features that open as the player grows, the new ones first.
class UnlockSystemView : public PopupBaseView {
public:
    static UnlockSystemView* create() { return engine::makeInitialised<UnlockSystemView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showFeatures();

    CCSafeObject<ListView> m_list;
    Sheets m_sheets{Sheet::common(4), Sheet::common(101)};
};
