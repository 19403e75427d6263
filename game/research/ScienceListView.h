#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What can be researched.
class ScienceListView : public PopupBaseView {
public:
    static ScienceListView* create(int buildingKey) { return notBuilt("list the research"); }
};
