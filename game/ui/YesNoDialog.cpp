#include "game/ui/YesNoDialog.h"

#include "engine/base/Log.h"
#include "game/app/NotBuilt.h"

using namespace engine;

YesNoDialog* YesNoDialog::show(std::string_view text, Callback*, int, Callback*) {
    return notBuilt(fmt::format("ask the player: {}", text));
}

void YesNoDialog::showCancelButton() { notBuilt("show a dialog's second button"); }
void YesNoDialog::setYesButtonTitle(std::string_view) { notBuilt("name a dialog's first button"); }
void YesNoDialog::setNoButtonTitle(std::string_view) { notBuilt("name a dialog's second button"); }
