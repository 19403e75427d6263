#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ReturnTitleUI.h"

/// The leaderboards of the war for the throne.
class ThroneRankListPopUpView : public PopupBaseView {
public:
    static ThroneRankListPopUpView* create() { return notBuilt("show the leaderboards of the throne"); }
};
