#include "game/ui/dialogs/CrossFightNotice.h"

#include "game/base/LocalController.h"
#include "game/models/GlobalData.h"
#include "game/texts/items/Bag.h"
#include "game/ui/dialogs/YesNoDialog.h"

bool tellIfInCrossFight() {
    if (GlobalData::shared()->isCrossFight) YesNoDialog::showYesDialog(textFor(Text::notDuringKingdomWar));
    return GlobalData::shared()->isCrossFight;
}
