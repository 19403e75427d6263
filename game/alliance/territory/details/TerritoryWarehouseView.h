#pragma once

#include "game/alliance/territory/details/Warehouse.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// Sends resources to the alliance's warehouse, or fetches them.
class TerritoryWarehouseView : public PopupBaseView {
public:
    static TerritoryWarehouseView* create(int point, bool stores) {
        auto* view = engine::make<TerritoryWarehouseView>(point, stores);
        return view->init() ? view : nullptr;
    }
    TerritoryWarehouseView(int point, bool stores) : m_point(point), m_transfer(stores) {}
    bool init();

    /// Shows the loads against their limits. With `flashes`, a limit that is reached draws attention.
    void updateTradeData(bool flashes = false);

    // Nothing in the game calls these.
    /// Points out the resources of which all is chosen.
    void playResourceAni();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForDetails();

    void showWay();
    void onDetailCallback(NetResult* result);
    void updateCurrentLoad() { updateTradeData(); }
    void onBtnTradeClick();
    void unload();
    void tradeSuccess();

    Sheets m_sheets{Sheet::common(504)};
    int m_point;
    WarehouseTransfer m_transfer;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_wayNode, m_fromIcon, m_toIcon;
    CCSafeObject<engine::Label> m_cityNameTxt, m_tradePlayerTxt, m_infoTxt, m_loadTxt, m_rateTxt, m_timeTxt;
    CCSafeObject<engine::ControlButton> m_btnTrade;
};
