#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// What a gold pack has brought.
class FreeListView : public PopupBaseView {
public:
    static FreeListView* create(int packId);
};
