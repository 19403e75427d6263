/*
 * Takes items from the bag ahead of the server's answer and notes them in the payment.
 */
#include "game/items/SpentItems.h"

#include "game/base/LocalController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/texts/Names.h"
#include "game/items/ToolController.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"

bool spendItems(AdvancePayment& payment, int itemId, int count) {
    if (!tools().takeAhead(itemId, count)) return false;
    // Noted only once the bag has given them up, so a failed attempt leaves the payment as it was.
    payment.addItems(itemId, count);
    payment.addNews([itemId] { tellOfSpentItem(itemId); });
    return true;
}

void tellOfSpentItem(int itemId) {
    auto name = toolOf(itemId).getName();
    CCCommonUtils::flyHint(CCCommonUtils::getIcon(itemId), textFor(Text::itemUsedTitle), textFor(Text::itemUsed, name));
}
