#pragma once

#include "engine/scene/Node.h"
#include "game/base/NotBuilt.h"

/// The page that looks back on the player's year.
class AnniversaryInfoView : public engine::Node {
public:
    static AnniversaryInfoView* create() { return notBuilt("show the anniversary page"); }
};
