/*
 * Registers three equipment popups, each created from a fixed key.
 */
#include "tests/game/screens/Screens.h"
#include "game/unopened/equipment/bag/EquipBreakItemView.h"
#include "game/unopened/equipment/bag/MaterialInfoView.h"
#include "game/unopened/equipment/forge/EquipConfrimView.h"

namespace {

// The list for EquipBreakItemView has "odd" between two entries with a bar, so the view also meets
// one it cannot split.
const Screens screens{
    {"EquipConfrimView", [] { openPopup(EquipConfrimView::create("equip_5")); }},
    {"EquipBreakItemView", [] { openPopup(EquipBreakItemView::create("201010|2;odd;201043|1")); }},
    {"MaterialInfoView", [] { openPopup(MaterialInfoView::create(201010)); }},
};

}  // namespace
