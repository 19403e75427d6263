#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// How every shop asks before it buys or sells.
class StoreBuyConfirmDialog : public PopupBaseView {
public:
    static StoreBuyConfirmDialog* show(std::string_view icon, std::string_view name, std::string_view description, int unitPrice,
                                       int colour, engine::Callback* yesCallback, engine::Vec2 start, int priceKind,
                                       int64_t countBadge = 0, bool buyMode = true) {
        return notBuilt("ask before a purchase");
    }
    static int countIn(const engine::Object* given) { return notBuilt("read the chosen count"); }
    void showSliderBar(int maximum) { notBuilt("let the player choose a count"); }
};
