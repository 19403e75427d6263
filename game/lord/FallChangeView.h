#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the player writes on a city that he has conquered.
class FallChangeView : public PopupBaseView {
public:
    static FallChangeView* create(const std::string& uid) { return notBuilt("sign a conquered city"); }
};
