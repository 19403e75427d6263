/*
 * Answers a risen price with a passing warning, not a dialog, so the caller's own stays in front.
 */
#include "game/ui/dialogs/GoldCheck.h"

#include "game/base/LocalController.h"
#include "game/texts/Prices.h"
#include "game/ui/hints/Hints.h"

bool tellIfPriceHasRisen(const QuotedPrice& price) {
    if (!price.hasRisen()) return false;
    CCCommonUtils::flyWarning(textFor(Text::priceHasRisen));
    return true;
}
