#pragma once

#include "engine/scene/Scene.h"

/// The old dragon's valley.
class DragonScene : public engine::Layer {
public:
    static DragonScene* create();
    /// The valley on the screen, or null.
    static DragonScene* instance();

    void leaveDragonScene();
};
