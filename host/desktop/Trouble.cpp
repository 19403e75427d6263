/*
 * Shows a waiting message once the scenes are at rest.
 */
#include "host/desktop/Trouble.h"

#include "game/app/SceneController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/server/SavedGame.h"

void tellTrouble(SavedGame& saved) {
    if (saved.untoldTrouble.empty() || !scenes().isAtRest()) return;
    // The text is kept when no dialog came up, so that a later call tries again.
    if (YesNoDialog::showYesDialog(saved.untoldTrouble)) saved.untoldTrouble.clear();
}
