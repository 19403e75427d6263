#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The sciences of the player's alliance, to which its members donate.
class AllianceScienceView : public PopupBaseView {
public:
    static AllianceScienceView* create() { return notBuilt("show the alliance's sciences"); }
};
