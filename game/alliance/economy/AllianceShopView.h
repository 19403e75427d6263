#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// What members buy with their contribution: the whole catalogue, or what the alliance has in stock.
class AllianceShopView : public PopupBaseView {
public:
    static AllianceShopView* create() { return engine::makeInitialised<AllianceShopView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    void fill();
    void updateInfo();
    /// Shows the player's contribution, and which tab is open.
    void refreshPoint();
    void showTab(bool showsStock);

    void onClickStoreBtn() { showTab(false); }
    void onClickBagBtn() { showTab(true); }
    void onTipBtnClick();
    void onHelpBtnClick();

    Sheets m_sheets{Sheet::common(7), Sheet::common(11)};
    bool m_showsStock = false;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_bagBtn, m_storeBtn;
    CCSafeObject<engine::Label> m_pointNumLabel, m_noMSG;
    CCSafeObject<engine::Node> m_pointIcon, m_infoList;
};
