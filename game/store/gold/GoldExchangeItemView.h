#pragma once

#include "game/store/GoldPacks.h"
#include "game/ui/lists/ListRows.h"

/// A gold pack in a list, or the offer that stands in for it.
class GoldExchangeItemView : public ListRow {
public:
    GoldExchangeItemView();
    /// Shows a pack. Without one the row tells that payment cards buy nothing here.
    void setData(const GoldExchangeItem* listed);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void followOffer();
    void redraw();
    void showGold(const std::string& amount, int64_t bonus, const std::string& remark);
    void onBuy() { GoldPacks::buy(m_shownId); }

    std::string m_listedId, m_shownId;
    CCSafeObject<engine::Node> m_iconNode, m_hotNode, m_goldNode;
    CCSafeObject<engine::ControlButton> m_buyBtn;
    CCSafeObject<engine::Label> m_goldText, m_bonusText, m_remarkText, m_priceText;
};
