#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player write to those who make the game.
class SuggestionView : public PopupBaseView {
public:
    static SuggestionView* create() { return notBuilt("let the player write to us"); }
};
