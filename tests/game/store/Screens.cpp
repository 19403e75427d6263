#include "tests/game/screens/Screens.h"
#include "game/store/ConfirmCoinView.h"

namespace {

const Screens screens{
    {"ConfirmCoinView", [] { openPopup(ConfirmCoinView::create()); }},
};

}  // namespace
