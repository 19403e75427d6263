#pragma once

#include "engine/scene/Scene.h"

/// An old siege, played by itself.
class BattlefieldScene : public engine::Layer {
public:
    static BattlefieldScene* create();
};
