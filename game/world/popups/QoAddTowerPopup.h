#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose a place for an arrow tower.
class QoAddTowerPopup : public PopupBaseView {
public:
    static QoAddTowerPopup* create(const std::string& name, int index) { return notBuilt("choose a place for an arrow tower"); }
};
