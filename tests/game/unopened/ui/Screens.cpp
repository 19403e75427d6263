/*
 * Names one dialog and gives the call that opens it as a popup.
 */
#include "tests/game/screens/Screens.h"
#include "game/unopened/ui/dialogs/ConfirmLackSilverView.h"

namespace {

const Screens screens{
    {"ConfirmLackSilverView", [] { openPopup(ConfirmLackSilverView::create(400, 12, nullptr)); }},
};

}  // namespace
