#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Searches the world map for monsters and resources.
class SearchInfoView : public PopupBaseView {
public:
    static SearchInfoView* create() { return notBuilt("search the world map"); }
};
