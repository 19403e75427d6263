#pragma once

#include "game/common/prices/Prices.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/ui/dialogs/YesNoDialog.h"

/// Whether the player can pay so much gold. If not, he is told so and shown the way to the store.
inline bool checkGold(int64_t price) {
    if (price <= 0 || !CCCommonUtils::isLackOfGold(price)) return true;
    YesNoDialog::gotoPayTips();
    return false;
}

/// Whether the player has agreed to what an order costs by now. If it has risen since he read the price, he is told so, and the
/// caller shows him the new one in place of taking the order.
bool checkPrice(const QuotedPrice& price);
