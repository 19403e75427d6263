/*
 * Declares the popup for the card game: create() returns it with init() already run, and
 * openLottery() and the wheel open it while the lottery stands at its cards. Its handlers cover a
 * draw's answer, giving up, and the ways to the wheel and the shop.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The game of nine cards that a chest on the wheel opens.
class LotteryAct2View : public PopupBaseView {
public:
    static LotteryAct2View* create() { return engine::makeInitialised<LotteryAct2View>(); }
    bool init();

    HudTitle hudTitle() const override { return HudTitle::Lottery; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showDeck();
    void showPrice();
    void onDrawn(NetResult& result);
    void onCancelClick();
    void giveUp();
    void openWheel();
    void openShop();

    Sheets m_sheets{Sheet::common(4), Sheet::common(11)};
    CCSafeObject<engine::Node> m_deckNode, m_cardNode;
    CCSafeObject<engine::Label> m_priceTxt, m_moneyTxt;
    CCSafeObject<engine::ControlButton> m_cancelBtn, m_backBtn;
};
