#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The treasure mine that friends dig in together.
class BaoZangView : public PopupBaseView {
public:
    static BaoZangView* create(bool afterOffer = false) { return notBuilt("show the treasure mine"); }
};
