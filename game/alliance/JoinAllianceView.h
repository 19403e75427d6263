#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// Alliances to look through and join.
class JoinAllianceView : public PopupBaseView {
public:
    static JoinAllianceView* create() { return notBuilt("list alliances to join"); }
};
