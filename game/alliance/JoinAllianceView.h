#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Alliances to look through and join.
class JoinAllianceView : public PopupBaseView {
public:
    static JoinAllianceView* create() { return notBuilt("list alliances to join"); }
};
