#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Joins materials into a better one.
class MateCreateView : public PopupBaseView {
public:
    static MateCreateView* create(int itemId, int mode, int count, int nextCount) { return notBuilt("join materials"); }
};
