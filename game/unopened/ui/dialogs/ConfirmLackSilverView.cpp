/*
 * Wraps the given steel and gold in a function that holds copies of both, so the dialog gets the
 * same shortage whenever it asks.
 */
#include "game/unopened/ui/dialogs/ConfirmLackSilverView.h"

using namespace engine;

ConfirmLackSilverView* ConfirmLackSilverView::create(int steel, int gold, Callback* onBuy, std::string_view text,
                                                     std::string_view buttonTitle) {
    auto missing = [=] { return Shortage{{.steel = steel}, gold}; };
    return makeInitialised<ConfirmLackSilverView>(missing, onBuy, text, buttonTitle);
}
