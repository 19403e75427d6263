#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The six buildings of a village. A tap leads to the upgrade of one; a running upgrade can be ended here.
class VillageManagePopView : public PopupBaseView {
public:
    /// Null where the player has no village.
    static VillageManagePopView* create(int tile) { return engine::makeInitialised<VillageManagePopView>(tile); }
    bool init(int tile);

    /// What the tutorial points at: "farm" or "free". Null for other names.
    engine::Node* getGuideNode(std::string_view name) const;

    void update(float seconds) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    int m_tile = 0;
    Sheets m_sheets{Sheet::newUI(5)};
    CCSafeObject<ListView> m_grid;
    CCSafeObject<engine::Label> m_owner, m_level, m_place, m_price;
    CCSafeObject<engine::Node> m_gridPlace, m_workBar;
    CCSafeObject<engine::ControlButton> m_free, m_paid, m_withItems;
};
