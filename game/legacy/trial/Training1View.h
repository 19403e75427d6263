#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class Training1View : public PopupBaseView {
public:
    static Training1View* create() { return notBuilt("show the trial"); }
};
