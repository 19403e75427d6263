#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Tells what a building, a soldier or an item is.
class UnlockItemInfoView : public PopupBaseView {
public:
    static UnlockItemInfoView* create(const std::string& name, const std::string& description, const std::string& iconFile) {
        return notBuilt("tell what something is");
    }
};
