#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/layout/CCAniNode.h"

/// Recommends an alliance, above the HUD's button for it.
class JoinRecAllianceTipView : public CCAniNode {
public:
    static JoinRecAllianceTipView* create() { return notBuilt("recommend an alliance"); }
};
