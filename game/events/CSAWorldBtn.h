#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/layout/CCAniNode.h"

/// The HUD's entry to the fight between kingdoms.
class CSAWorldBtn : public CCAniNode {
public:
    static CSAWorldBtn* create() { return notBuilt("show the round of the fight"); }
};
