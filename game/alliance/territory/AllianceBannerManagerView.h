#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The towers and banners on the ground of the alliance.
class AllianceBannerManagerView : public PopupBaseView {
public:
    static AllianceBannerManagerView* create() { return notBuilt("list the towers and banners of the alliance"); }
};
