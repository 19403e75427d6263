#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The allies' troops in the player's city.
class YuanJunDetailView : public PopupBaseView {
public:
    static YuanJunDetailView* create() { return notBuilt("list the reinforcements"); }
};
