#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The tasks of the two roads of seven days, day by day.
class EmperorRoadView : public PopupBaseView {
public:
    /// Begins with a road, by its `QuestType`.
    static EmperorRoadView* create(int road) { return engine::makeInitialised<EmperorRoadView>(road); }
    bool init(int road);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool showsSecondRoad() const { return m_tabs.selected() == 1; }
    void showRoad();
    void showTasks();

    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_tab1, m_tab2;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_tipTxt;
};
