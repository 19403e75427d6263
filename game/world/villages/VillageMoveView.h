#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks whether the city is to move or one of the villages. `News::movingPlaceChosen` tells the answer: 0 for the city, else the
/// number of the village's place, counted from 1.
class VillageMoveView : public PopupBaseView {
public:
    static VillageMoveView* create() { return engine::makeInitialised<VillageMoveView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void updateNewVillageInfo();
    void choose(int slot);
    /// Closes the view, and tells what was chosen.
    void okCallBack();

    int m_choice = 0;  // as the news tells it
    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(5)};
    CCSafeObject<ListView> m_grid;
    CCSafeObject<engine::NineSlice> m_panel;
    CCSafeObject<engine::Node> m_gridPlace;
};
