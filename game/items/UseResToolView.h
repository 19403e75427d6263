#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Items that bring a resource, see Resource. A screen that needs it for something names itself and that, and is shown again.
class UseResToolView : public PopupBaseView {
public:
    static UseResToolView* create(int resource, std::string_view purpose = {}, std::string_view screen = {}) {
        return notBuilt("list the items of a resource");
    }
    HudTitle hudTitle() const override { return HudTitle::Goods; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
