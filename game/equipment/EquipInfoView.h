#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The card of a piece of equipment.
class EquipInfoView : public PopupBaseView {
public:
    static EquipInfoView* createWithEquipId(int itemId) { return notBuilt("show the card of a kind of equipment"); }
};
