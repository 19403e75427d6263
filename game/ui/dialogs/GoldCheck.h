#pragma once

#include "game/common/prices/Prices.h"
#include "game/ui/dialogs/YesNoDialog.h"

/// Whether the player can pay so much gold. If not, he is told so and shown the way to the store.
inline bool checkGold(int64_t price) {
    if (price <= 0 || !CCCommonUtils::isLackOfGold(price)) return true;
    YesNoDialog::gotoPayTips();
    return false;
}
