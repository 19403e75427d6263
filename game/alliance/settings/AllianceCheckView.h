#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The choice of the alliance's flag.
class AllianceCheckView : public PopupBaseView {
public:
    static AllianceCheckView* create() { return notBuilt("choose the alliance's flag"); }
};
