/*
 * Keeps what the merchant's popup must remember between two answers of the server: the goods last
 * listed, against which new ones are compared, and the last thing that the merchant said.
 */
#pragma once

#include "game/models/items/ToolInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The travelling merchant: goods that change each day, or sooner for gold.
class MerchantView : public PopupBaseView {
public:
    static MerchantView* create() { return engine::makeInitialised<MerchantView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    HudTitle hudTitle() const override { return HudTitle::Merchant; }
    // The lock lies in the tool controller and outlives the view. If an earlier view went away
    // before its timer fired, buying would stay blocked without this.
    void onEnter() override { endFlips(); }
    void fill() { getHotItems(false); }
    void getHotItems(bool isPaid);
    void showGoods(bool areAllNew);
    void flipRows(const std::vector<MerchantToolInfo>& before, bool areAllNew);
    // The default lets the same method serve as a timer's callback and as a plain call.
    void endFlips(float = 0);
    void showBestItem();
    void showNextTip();
    void countDown();
    void dropYesterdaysOffer();

    void onRefreshClick();
    void onOkRefresh();
    void onTipClick();

    // Index of the last text spoken: -1 before the first, 0 to 4 for a greeting, 5 to 7 for the
    // rest.
    int m_tip = -1;
    std::vector<MerchantToolInfo> m_goods;  // as they are listed
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_itemNode1, m_bestIcon, m_infoList;
    CCSafeObject<engine::Label> m_bestName, m_bestPrice, m_tipText, m_timeLeftText, m_lblRefresh;
};
