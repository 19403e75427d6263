/*
 * Declares the popup that holds one item's price and the chosen count between the slider and the
 * purchase. Make it through create, which passes the item's id on to init.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks how many of an item the player buys in the alliance's shop, and buys them.
class AllToolNumSelectView : public PopupBaseView {
public:
    static AllToolNumSelectView* create(int itemId) { return engine::makeInitialised<AllToolNumSelectView>(itemId); }
    bool init(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showLimit();
    // Narrows to int, so callers must keep the count within INT_MAX, as the slider's range does.
    void setCount(int64_t count);
    void onUseClick();
    void onCloseClick() { closeSelf(); }
    void sureBuy();
    void onRetBuyTool();

    Sheets m_sheets{Sheet::common(11)};
    int m_itemId = 0, m_count = 1;
    // A double, so that dividing the points by it keeps the fraction until it is cut off.
    double m_price = 0;
    std::string m_name;
    CCSafeObject<CountSlider> m_slider;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_iconNode, m_subNode, m_barNode;
    CCSafeObject<engine::Label> m_titleLabel, m_numLabel;
};
