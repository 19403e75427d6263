#pragma once

#include "engine/scene/Scene.h"

/// The first scene: logs the player in and shows how far that is.
class LoadingScene : public engine::Layer {
public:
    static LoadingScene* create();
};
