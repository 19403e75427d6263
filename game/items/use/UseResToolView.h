/*
 * Declares a tabbed view of resource items that is opened for one kind of goods and filled
 * whenever it enters the stage.
 */
#pragma once

#include "game/items/ItemOffers.h"
#include "game/models/items/ToolInfo.h"
#include "game/ui/controls/Tabs.h"

/// Items that bring a resource, see `Resource`, or `ResourceItem::Stamina`.
class UseResToolView : public ItemOffers {
public:
    static UseResToolView* create(int goods) { return engine::makeInitialised<UseResToolView>(goods); }
    bool init(int goods);

    void onClickUseBtn(int itemId) override;
    void onClickBuyBtn(int itemId) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { refreashData(); }

    void onTabChosen(int tab);
    void refreashData();
    void updateResInfo();

    // The goods listed now. The selected tab can't replace it, because stamina and wood share the
    // first one.
    int m_goods = 0;
    Tabs m_tabs;
    CCSafeObject<engine::ControlButton> m_woodBtn, m_stoneBtn, m_foodBtn, m_ironBtn;
    CCSafeObject<engine::Label> m_woodLabel, m_stoneLabel, m_foodLabel, m_ironLabel, m_emptyNote;
    // Holds the icon of the first tab, the only one that changes with the goods.
    CCSafeObject<engine::Node> m_woodNode;
};
