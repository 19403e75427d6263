#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The king chooses his kingdom's banner.
class CountryChooseFlagView : public PopupBaseView {
public:
    static CountryChooseFlagView* create() { return notBuilt("choose the kingdom's banner"); }
};
