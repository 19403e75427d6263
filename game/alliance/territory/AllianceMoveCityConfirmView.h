#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks whether the city is to move to the alliance.
class AllianceMoveCityConfirmView : public PopupBaseView {
public:
    static AllianceMoveCityConfirmView* create() { return notBuilt("offer a move to the alliance"); }
};
