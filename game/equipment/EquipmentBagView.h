/*
 * Declares the popup for the equipment bag; create goes to notBuilt whether or not the workshop
 * asks.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The player's equipment and materials.
class EquipmentBagView : public PopupBaseView {
public:
    static EquipmentBagView* create(bool fromWorkshop = false) { return notBuilt("open the bag of equipment"); }
};
