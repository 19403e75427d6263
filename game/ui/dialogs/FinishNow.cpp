/*
 * Hands the dialog functions instead of numbers, so that time and gold are worked out anew
 * whenever it asks.
 */
#include "game/ui/dialogs/FinishNow.h"

#include "game/base/LocalController.h"
#include "game/ui/dialogs/YesNoDialog.h"

void askToFinishNow(std::function<int()> secondsLeft, WorkPrice price, engine::Callback* onYes, const char* question) {
    YesNoDialog::showTime(textFor(question), onYes, secondsLeft, [=] { return goldToFinish(secondsLeft(), price); });
}
