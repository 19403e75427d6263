#pragma once

#include "engine/scene/Scene.h"

/// The one engine scene of the game, with a node for each level; higher levels lie above lower ones. It answers the back key.
class SceneContainer : public engine::Scene {
public:
    static SceneContainer* create() { return engine::make<SceneContainer>(); }
    SceneContainer();

    void keyBackClicked();
};
