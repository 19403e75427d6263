#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// The way into the fight between kingdoms, and out of it.
class CrossServiceActivityView : public PopupBaseView {
public:
    static CrossServiceActivityView* create(ActivityEventObj* event) { return notBuilt("show the fight between kingdoms"); }
};
