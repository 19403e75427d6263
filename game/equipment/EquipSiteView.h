#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The forge.
class EquipSiteView : public PopupBaseView {
public:
    static EquipSiteView* create() { return notBuilt("open the forge"); }
};
