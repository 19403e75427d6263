#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The alliance's settings; the rows of a kind are open, none for -1.
class UpdateAllianceInfoView : public PopupBaseView {
public:
    static UpdateAllianceInfoView* create(int kind) { return notBuilt("show the alliance's settings"); }
};
