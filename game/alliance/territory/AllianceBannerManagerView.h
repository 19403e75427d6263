#pragma once

#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The banners of the player's alliance: the finished ones, and those that need troops.
class AllianceBannerManagerView : public PopupBaseView {
public:
    /// Lists the alliance's banners. Without any it asks the server for them.
    static AllianceBannerManagerView* create(const TerritoryBuildings& banners = {}) {
        return engine::makeInitialised<AllianceBannerManagerView>(banners);
    }
    bool init(const TerritoryBuildings& banners);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void askForBanners();
    void updateType(engine::Dictionary& reply);
    /// Shows the tab that needs attention.
    void reFresh();
    void showTab(int tab);

    Sheets m_sheets{Sheet::common(7), Sheet::newUI(2)};
    TerritoryBuildings m_banners;
    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_checkBox2, m_checkBox3;
    /// How many banners there are.
    CCSafeObject<engine::Label> m_text4;
    CCSafeObject<engine::Node> m_panel1;
};
