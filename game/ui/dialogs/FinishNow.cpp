#include "game/ui/dialogs/FinishNow.h"

#include "game/base/LocalController.h"
#include "game/texts/castle/City.h"
#include "game/ui/dialogs/YesNoDialog.h"

void askToFinishNow(std::function<int()> secondsLeft, WorkPrice price, engine::Callback* onYes) {
    YesNoDialog::showTime(textFor(Text::askToFinishNow), onYes, std::move(secondsLeft), textFor(Text::speedUp),
                          price == WorkPrice::FreeAtLast, 0, 0, price == WorkPrice::Healing);
}
