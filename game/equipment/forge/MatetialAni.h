#pragma once

#include "game/ui/layout/CCAniNode.h"

/// A material that breaks apart while things are put together. It stays until its parent takes it away.
class MatetialAni : public CCAniNode {
public:
    static MatetialAni* create() { return engine::makeInitialised<MatetialAni>(); }
    bool init() { return setLayout("ComposeMaterial_apart") && getAnimationManager()->play("showAni"); }
};
