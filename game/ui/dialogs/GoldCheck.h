#pragma once

#include "game/common/prices/Prices.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/ui/dialogs/YesNoDialog.h"

/// Whether the player can't pay so much gold. He is told so then, and shown the way to the store.
inline bool tellIfTooLittleGold(int64_t price) {
    if (price <= 0 || !CCCommonUtils::isLackOfGold(price)) return false;
    YesNoDialog::gotoPayTips();
    return true;
}

/// Whether an order costs more by now than the player has agreed to. He is told so then, and the caller shows him the new price
/// in place of taking the order.
bool tellIfPriceHasRisen(const QuotedPrice& price);
