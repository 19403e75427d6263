#pragma once

#include "game/models/items/PurchaseInfo.h"
#include "game/store/GoldShop.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The month cards: one that runs with today's reward, any other with its price.
class MonthCardList : public CCAniNode {
public:
    explicit MonthCardList(engine::Size room);

private:
    void refreshData();

    CCSafeObject<ListView> m_list;
};

/// The month cards as a popup of their own, which only the old city opens.
class MonthCardView : public PopupBaseView, public GoldShop {
public:
    static MonthCardView* create() { return engine::makeInitialised<MonthCardView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_infoList;
};
