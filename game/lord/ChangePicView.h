#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose another portrait.
class ChangePicView : public PopupBaseView {
public:
    static ChangePicView* create() { return notBuilt("offer other portraits"); }
};
