#pragma once

#include "game/ui/controls/Tabs.h"
#include "game/ui/layout/CCAniNode.h"

class ListView;
class StoreView;

/// The items that gold buys, on five shelves: a page of `StoreView`.
class StoreMallView : public CCAniNode {
public:
    static StoreMallView* create(engine::Size room, StoreView* hub) { return engine::makeInitialised<StoreMallView>(room, hub); }
    bool init(engine::Size room, StoreView* hub);

    /// Asks how many of an item the player wants, and buys them. Its picture comes from a place in the window.
    void offer(int itemId, engine::Vec2 from);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onTab(int tab);
    void refreshView();
    void buy(int itemId, engine::IntValue* order);

    engine::Weak<StoreView> m_hub;
    Tabs m_tabs;
    std::vector<CCSafeObject<engine::ControlButton>> m_tabButtons;
    CCSafeObject<engine::Node> m_infoList, m_sprHot, m_leftNode, m_rightNode, m_btnPartNode;
    engine::Weak<ListView> m_list;
};
