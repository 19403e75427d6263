/*
 * Opens a notice while the flag for a cross fight is set, and returns that flag so the caller can
 * stop.
 */
#include "game/ui/dialogs/CrossFightNotice.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/items/Bag.h"
#include "game/ui/dialogs/YesNoDialog.h"

bool tellIfInCrossFight() {
    if (state().isCrossFight) YesNoDialog::showYesDialog(textFor(Text::notDuringKingdomWar));
    return state().isCrossFight;
}
