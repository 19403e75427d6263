#pragma once

#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The dragon battle's statistics. The server has none to tell yet: its rows are samples.
class DragonStatisticsView : public PopupBaseView {
public:
    static DragonStatisticsView* create() { return engine::makeInitialised<DragonStatisticsView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void toggle(int row);
    void onEnterClick();

    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    std::array<bool, 3> m_isOpen{};
    CCSafeObject<engine::ControlButton> m_tab1, m_tab2, m_tab3;
    CCSafeObject<engine::Label> m_tipTxt, m_timeTxt;
    CCSafeObject<engine::Node> m_listContainer;
};
