#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Where members give to their alliance.
class AllianceDonateView : public PopupBaseView {
public:
    static AllianceDonateView* create() { return notBuilt("donate to the alliance"); }
};
