#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

struct Act2RefrshInfo;
class ActivityEventObj;

/// Whether an event takes its items at present.
bool isTrading(const std::string& eventId);

/// What an event offers in exchange for its items. While a request runs, and while the icons roll after it, nothing else can be
/// begun.
class ActivityExcNewView : public PopupBaseView {
public:
    static ActivityExcNewView* create(const ActivityEventObj* event) {
        return engine::makeInitialised<ActivityExcNewView>(event);
    }
    bool init(const ActivityEventObj* event);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Null while the offers are not known.
    Act2RefrshInfo* refreshInfo() const;
    int rowCount() const;
    void listen();
    void fill();
    void requestOffers();
    void setBusy(bool isBusy);

    void showOffers();
    void onGoodsChanged();
    void refreshTopIcons();
    void refreshTabView();
    /// Shows the price of new offers.
    void refreshRefBtn();
    void toggleRow(int row);
    void collapse();

    void beginRequest();
    void startRefresh();
    /// Fetches new offers, for gold unless a free change is left.
    void confirmFun();
    void onRefreshed();
    void onExchanged(int row);
    void endAfter(float seconds, NewsName news, int row);

    void onClickRefreshBtn();
    void askToPayForOffers();
    /// Leads to the mall.
    void onClickBuyBtn();
    void onClickTipBtn();

    Sheets m_sheets{Sheet::common(4), Sheet::common(500), Sheet::common(502)};
    std::string m_activityId;
    bool m_isScripted = false;
    bool m_isBusy = false;
    int m_expandedRow = 0;  // from 1; 0 for none
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_titleLabel, m_infoLabel, m_collectLabel, m_goldLabel;
    CCSafeObject<engine::Node> m_iconMainNode, m_labelMainNode, m_listNode;
    CCSafeObject<engine::ControlButton> m_buyBtn, m_refreshBtn;
};
