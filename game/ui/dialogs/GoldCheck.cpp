#include "game/ui/dialogs/GoldCheck.h"

#include "game/base/LocalController.h"
#include "game/texts/Prices.h"
#include "game/ui/hints/Hints.h"

bool checkPrice(QuotedPrice& price) {
    if (!price.hasRisen()) return checkGold(price.quote());
    CCCommonUtils::flyWarning(textFor(Text::priceHasRisen));
    return false;
}
