#pragma once

#include "game/events/LotteryController.h"

// What the wheel and the cards do alike.

/// What the player has of a lottery's own money: "Chips: 120".
std::string lotteryMoneyText(LotteryActInfo::Type type);
/// What a lottery's next draw costs: "50 Chips", or that it is free.
std::string lotteryPriceText(LotteryActInfo::Type type);

/// Opens the items that bring a lottery's own money.
void openLotteryShop(LotteryActInfo::Type type);

/// Sends a draw, unless one is under way. Where gold has to make up for missing money, the player is asked first.
void startLotteryDraw(LotteryActInfo::Type type, int position = 0);

/// Fills a holder with the picture of a prize and how many it is, or with its multiplier.
void showLotteryPrize(engine::Node* holder, const LotteryPrize& prize, float size);
