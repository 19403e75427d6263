/*
 * Lists one screen, which opens ConfirmCoinView as a popup.
 */
#include "tests/game/screens/Screens.h"
#include "game/unopened/store/ConfirmCoinView.h"

namespace {

const Screens screens{
    {"ConfirmCoinView", [] { openPopup(ConfirmCoinView::create()); }},
};

}  // namespace
