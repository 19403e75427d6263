#pragma once

#include "engine/scene/Node.h"
#include "game/base/NotBuilt.h"

/// The offers of the store beside the city.
class MainButtonsView : public engine::Node {
public:
    static MainButtonsView* create() { return notBuilt("show the store's offers"); }
};
