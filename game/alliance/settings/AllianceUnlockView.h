#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Those who may not write on the alliance's board.
class AllianceUnlockView : public PopupBaseView {
public:
    static AllianceUnlockView* create() { return notBuilt("list who is blocked"); }
};
