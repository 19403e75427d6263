#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks for a new name, which an item pays for.
class ChangeNickNameView : public PopupBaseView {
public:
    static ChangeNickNameView* create(const std::string& goodsUuid) { return notBuilt("ask for a new name"); }
};
