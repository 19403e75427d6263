#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The rallies of the alliance and against it.
class AllianceWarView : public PopupBaseView {
public:
    static AllianceWarView* create(int tab) { return notBuilt("list the wars of the alliance"); }
};
