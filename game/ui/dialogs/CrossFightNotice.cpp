#include "game/ui/dialogs/CrossFightNotice.h"

#include "game/base/LocalController.h"
#include "game/models/GlobalData.h"
#include "game/ui/dialogs/YesNoDialog.h"

bool tellIfInCrossFight() {
    if (GlobalData::shared()->isCrossFight) YesNoDialog::showYesDialog(textFor("138064"));
    return GlobalData::shared()->isCrossFight;
}
