#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The rewards of a new player's first seven days.
class NewPlayerQianDaoView : public PopupBaseView {
public:
    static NewPlayerQianDaoView* create() { return notBuilt("show the rewards of the first days"); }
};
