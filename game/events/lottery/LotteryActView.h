/*
 * Lets the player turn the wheel. A click sends a draw, the news of its answer starts the light,
 * and showResult() ends the turn or goes on to the cards. The turn button doubles as the record of
 * a running turn: while it is disabled, onExit() still has a result to show.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/events/model/LotteryPrizes.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The wheel of fortune. A light runs around it and stops at what the server has drawn.
class LotteryActView : public PopupBaseView {
public:
    static LotteryActView* create() { return engine::makeInitialised<LotteryActView>(); }
    bool init();

    HudTitle hudTitle() const override { return HudTitle::Lottery; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void showSectors();
    void showPrice();
    void onTurnClick();
    void openShop();
    void onDrawn(NetResult& result);
    // Shared by showResult() and onExit(), so a turn that is cut short leaves the same button,
    // price and text behind.
    void endTurn(const LotteryPrize& prize);
    void showResult(const LotteryPrize& prize);
    void openCards();

    Sheets m_sheets{Sheet::common(4), Sheet::common(11)};
    CCSafeObject<engine::Sprite> m_light;
    CCSafeObject<engine::Node> m_sectorNode;
    CCSafeObject<engine::ControlButton> m_turnBtn;
    CCSafeObject<engine::Label> m_priceTxt, m_resultTxt, m_moneyTxt;
};
