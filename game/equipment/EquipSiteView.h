#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The forge.
class EquipSiteView : public PopupBaseView {
public:
    static EquipSiteView* create() { return notBuilt("open the forge"); }
};
