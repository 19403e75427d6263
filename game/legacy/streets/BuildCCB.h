#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/layout/CCAniNode.h"

/// The scaffolding around a building that is being worked on.
class BuildCCB : public CCAniNode {
public:
    /// Size 1 is that of the castle.
    static BuildCCB* create(int size) { return notBuilt("put up scaffolding"); }
    /// The place counts in the batch.
    void setNamePos(int x, int y, engine::Node* layer, engine::Node* batch, int z) { notBuilt("place scaffolding"); }
    void onBuildDelete() { notBuilt("take scaffolding down"); }
};
