#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// What an event offers in exchange for its items.
class ActivityExcNewView : public PopupBaseView {
public:
    static ActivityExcNewView* create(ActivityEventObj* event) { return notBuilt("show the offers of an event"); }
};
