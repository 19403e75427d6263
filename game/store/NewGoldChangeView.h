#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// All that the store sells for gold and money.
class NewGoldChangeView : public PopupBaseView {
public:
    /// Opens on a kind of shop; 1 sells gold.
    static NewGoldChangeView* create(int shopKind);
};
