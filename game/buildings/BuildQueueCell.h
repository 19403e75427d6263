#pragma once

#include "engine/scene/Node.h"
#include "game/app/NotBuilt.h"

/// A queue of the city on the HUD.
class BuildQueueCell : public engine::Node {
public:
    static BuildQueueCell* create(int queueId) { return notBuilt("show a queue on the HUD"); }
};
