#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What can be researched.
class ScienceListView : public PopupBaseView {
public:
    static ScienceListView* create(int buildingKey) { return notBuilt("list the research"); }
};
