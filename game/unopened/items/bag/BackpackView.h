#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The items that the player holds, as a grid on four pages.
class BackpackView : public PopupBaseView {
public:
    enum Page : int { War = 1, SpeedUp = 2, Resources = 3, Other = 4 };

    static BackpackView* create(Page page) { return engine::makeInitialised<BackpackView>(page); }
    bool init(Page page);
    ~BackpackView() override;

    /// Comes back on its first page, or hides and lets go of its grid.
    void showList(bool show);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { refreashData(); }
    void onExit() override;
    void updateInfo();
    void refreashData();

    Tabs m_tabs;
    Sheets m_sheets{Sheet::common(11), Sheet::common(100)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_warBtn, m_spdBtn, m_resBtn, m_othBtn;
    CCSafeObject<engine::Node> m_infoList;
};
