#pragma once

#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

enum class StoreType : int { Mall, Bag };

/// What the player owns and what can be bought for gold, on two tabs.
class StoreView : public PopupBaseView {
public:
    /// A player whose bag is empty begins in the mall.
    static StoreView* create(StoreType tab = StoreType::Bag) { return engine::makeInitialised<StoreView>(tab); }
    bool init(StoreType tab);
    ~StoreView() override;

    void onClickStoreBtn() { m_tabs.select(int(StoreType::Mall)); }
    void onClickBagBtn() { m_tabs.select(int(StoreType::Bag)); }
    /// What the tutorial points at in the bag; null while the mall is shown.
    engine::Node* getGuideNode(std::string_view key);
    /// Where bought items fly to: the tab's middle in the window, and its size.
    engine::Rect getBagTabRect() const;

    HudTitle hudTitle() const override { return HudTitle::Goods; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onTab(int tab);
    void showTab(StoreType tab);

    StoreType m_shownTab = StoreType::Mall;
    Tabs m_tabs;
    CCSafeObject<engine::ControlButton> m_storeBtn, m_bagBtn;
    CCSafeObject<engine::Node> m_pageNode, m_page;
};
