#pragma once

#include "game/events/lottery/LotteryAct2View.h"
#include "game/events/lottery/LotteryActView.h"
#include "game/events/LotteryController.h"
#include "game/ui/popups/ViewOpening.h"

/// Opens the wheel, or the cards where the wheel has led to them.
inline void openLottery() {
    if (lottery().lotteryInfo.type == LotteryActInfo::Cards) openFullView(LotteryAct2View::create());
    else openFullView(LotteryActView::create());
}
