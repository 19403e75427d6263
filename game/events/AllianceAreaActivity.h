#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What happens on the ground of the alliance.
class AllianceAreaActivity : public PopupBaseView {
public:
    static AllianceAreaActivity* create() { return notBuilt("tell what happens on the ground of the alliance"); }
};
