#pragma once

#include "game/store/GoldPacks.h"

/// A plain gold pack in a list, or the offer that stands in for it.
class GoldExchangeItemView : public ListRow {
public:
    GoldExchangeItemView();
    void setData(const GoldExchangeItem* plain);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void redraw();
    void onBuy() { GoldPacks::buy(m_shownId); }

    std::string m_plainId, m_shownId;
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_goldText, m_bonusText, m_remarkText, m_priceText;
};
