/*
 * Passes each request for a dialog, and each change to one, on to notBuilt() with a phrase for it.
 * Where a dialog is given a text, that text becomes part of the phrase.
 */
#include "game/ui/YesNoDialog.h"

#include "game/app/NotBuilt.h"

#include <fmt/format.h>

using namespace engine;

YesNoDialog* YesNoDialog::show(std::string_view text, Callback*, int, Callback*) { return notBuilt(fmt::format("ask the player: {}", text)); }
// The callback and the title are ignored; only the text is passed on.
YesNoDialog* YesNoDialog::showVariableTitle(std::string_view text, Callback*, std::string_view) {
    return notBuilt(fmt::format("tell the player: {}", text));
}
YesNoDialog* YesNoDialog::showQuitDialog(Callback*) { return notBuilt("ask whether to leave the game"); }
YesNoDialog* YesNoDialog::gotoPayTips() { return notBuilt("show the way to the gold store"); }

void YesNoDialog::showCancelButton() { notBuilt("show a dialog's second button"); }
// The new title isn't part of the phrase.
void YesNoDialog::setYesButtonTitle(std::string_view) { notBuilt("name a dialog's first button"); }
void YesNoDialog::setNoButtonTitle(std::string_view) { notBuilt("name a dialog's second button"); }
YesNoDialog* YesNoDialog::showYesDialog(std::string_view text, Callback*) { return notBuilt(fmt::format("tell the player: {}", text)); }
void YesNoDialog::keypressedBtnCancel() { notBuilt("cancel a dialog"); }
