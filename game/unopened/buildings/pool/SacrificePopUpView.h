#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The wishing pool: a few wishes for resources a day are free, more cost gold, and luck multiplies what they bring.
class SacrificePopUpView : public PopupBaseView {
public:
    static SacrificePopUpView* create() { return engine::makeInitialised<SacrificePopUpView>(); }
    bool init();
    HudTitle hudTitle() const override { return HudTitle::WishingPool; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refresh();
    void showWishes();
    void showWishesLeft();
    void onWishGranted(engine::Dictionary& wish);
    void showAmount(int64_t amount);
    void showMultiplier(int multiplier);
    void onTipBtnClick();

    bool m_hasAdvised = false;
    Sheets m_sheets{Sheet::common(6), Sheet::common(7), Sheet::common(8)};
    CCSafeObject<engine::Node> m_infoList, m_totalNode, m_middleRewardNode, m_getNumNode, m_dropNode, m_hintNode;
    CCSafeObject<engine::Label> m_desText, m_getNumText;
    CCSafeObject<ListView> m_list;
};
