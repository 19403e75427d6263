/*
 * Declares a popup whose tabs share one page node; init and each tap on a tab end in updateInfo,
 * which fills that node.
 */
#pragma once

#include "game/store/GoldPacks.h"
#include "game/store/GoldShop.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

/// All that is sold for money: offers, gold and month cards.
class NewGoldChangeView : public PopupBaseView, public GoldShop {
public:
    // The values double as tab indices, so a new page needs its button at the same place in the
    // list bound in init.
    enum ShopType : int { Offers, Gold, MonthCards };

    static NewGoldChangeView* create(ShopType shopType) { return engine::makeInitialised<NewGoldChangeView>(shopType); }
    bool init(ShopType shopType);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchPacks() { GoldPacks::fetchIfOld(); }
    void updateInfo(ShopType shopType);

    Tabs m_tabs;
    CCSafeObject<engine::Node> m_pageNode;
    CCSafeObject<engine::ControlButton> m_storeBtn, m_bagBtn, m_MonthBtn;
};
