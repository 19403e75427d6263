#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose a place for a fortress.
class AllianceAreaPopupView : public PopupBaseView {
public:
    static AllianceAreaPopupView* create(const std::string& name, int index) { return notBuilt("choose a place for a fortress"); }
};
