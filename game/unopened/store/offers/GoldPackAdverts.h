#pragma once

#include "engine/widgets/PageView.h"
#include "game/store/PackPanel.h"

/// Advertises a pack of gold, in the dress of its feast if it has one.
class GoldExchangeAdvertisingCommCell : public PackPanel {
public:
    static GoldExchangeAdvertisingCommCell* create(const GoldExchangeItem* pack) {
        return engine::makeInitialised<GoldExchangeAdvertisingCommCell>(pack->id);
    }
    bool init(const std::string& packId);
};

using GoldExchangeHallweenCell = GoldExchangeAdvertisingCommCell;

/// The adverts of all limited sales, which turn by themselves.
class GoldExchangeAdvertisingView : public CCAniNode {
public:
    static GoldExchangeAdvertisingView* create() { return engine::makeInitialised<GoldExchangeAdvertisingView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refreshView();
    void setButtonState();
    void recoverScroll();
    void stopScroll() { m_pageNode->stopAllActions(); }
    void onClickCostBtn();

    GoldPacks::List m_packs;
    CCSafeObject<engine::Label> m_titleLabel;
    CCSafeObject<engine::PageView> m_scrollContainer;
    CCSafeObject<engine::Node> m_pageNode;
    CCSafeObject<engine::ControlButton> m_costBtn;
};
