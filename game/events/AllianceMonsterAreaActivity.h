#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The siege of monsters on the ground of the alliance.
class AllianceMonsterAreaActivity : public PopupBaseView {
public:
    static AllianceMonsterAreaActivity* create() { return notBuilt("tell of the siege of monsters"); }
};
