#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Edits one of the two saved formations, 1 or 2.
class MarchFormationView : public PopupBaseView {
public:
    static MarchFormationView* create(int formation) { return notBuilt("edit a formation"); }
};
