#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks how long a rally is to gather.
class AllianceMassTeamView : public PopupBaseView {
public:
    static AllianceMassTeamView* create(int tileIndex) { return notBuilt("set a rally up"); }
};
