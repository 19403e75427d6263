#pragma once

#include "game/events/model/LotteryPrizes.h"

#include <functional>

// What the wheel and the cards do alike. `type` is a `LotteryActInfo::Type`.

/// What the player has of a lottery's own money: "Chips: 120".
std::string lotteryMoneyText(int type);
/// What its next draw costs: "50 Chips", or that it is free.
std::string lotteryPriceText(int type);

/// Sends a draw, unless one is under way. Where gold has to make up for missing money, the player is asked first.
void startLotteryDraw(int type, int position = 0);

/// Fills a holder with the picture of a prize and how many it is, or with its multiplier.
void showLotteryPrize(engine::Node* holder, const LotteryPrize& prize, float size);
