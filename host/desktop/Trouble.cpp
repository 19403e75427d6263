#include "host/desktop/Trouble.h"

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/server/SavedGame.h"

using namespace engine;

void tellTrouble(SavedGame& saved) {
    if (saved.untoldTrouble.empty() || !scenes().isAtRest()) return;
    // A tap that was meant for something else may close the dialog as it opens: it comes again then.
    auto* onEnd = Callback::create(nullptr, [&saved, trouble = saved.untoldTrouble, since = Scheduler::shared().now()](Object*) {
        constexpr double secondsToRead = 1;
        if (Scheduler::shared().now() - since < secondsToRead) saved.untoldTrouble = trouble;
    });
    auto* dialog = YesNoDialog::showYesDialog(saved.untoldTrouble, onEnd);
    if (!dialog) return;
    dialog->setCloseCallback(onEnd);
    saved.untoldTrouble.clear();
}
