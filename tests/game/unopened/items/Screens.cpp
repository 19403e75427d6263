/*
 * Registers two screens, the backpack opened at Other as a full view and the use of an item as a
 * popup.
 */
#include "tests/game/screens/Screens.h"
#include "game/unopened/items/bag/BackpackView.h"
#include "game/unopened/items/bag/UseBackpackItemView.h"

namespace {

const Screens screens{
    {"BackpackView", [] { openFullView(BackpackView::create(BackpackView::Other)); }},
    {"UseBackpackItemView", [] { openPopup(UseBackpackItemView::create(200612)); }},
};

}  // namespace
