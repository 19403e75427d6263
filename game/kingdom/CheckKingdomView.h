#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ReturnTitleUI.h"

/// The kingdom's card: its king and his officials.
class CheckKingdomView : public PopupBaseView {
public:
    static CheckKingdomView* create() { return notBuilt("show the kingdom's court"); }
};
