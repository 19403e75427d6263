#pragma once

#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <deque>

/// The army as a table: its totals, and of each type how many are at home and how many march.
class TroopsView : public PopupBaseView {
public:
    static TroopsView* create() { return engine::makeInitialised<TroopsView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTroops();
    /// Starts the tips. They point at two places in the window, given as four numbers.
    void startTips(engine::Array& places);
    void showNextTip();

    SoldierSheets m_sheets;
    std::deque<engine::Vec2> m_tipPlaces;  // of those still to come
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_tipLayer;
};
