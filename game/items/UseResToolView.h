#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// Items that bring a resource, see Resource.
class UseResToolView : public PopupBaseView {
public:
    static UseResToolView* create(int resource) { return notBuilt("list the items of a resource"); }
};
