#pragma once

#include "engine/scene/Scene.h"

/// The castle city.
class MainLayer : public engine::Layer {
public:
    static MainLayer* create();

    /// Moves the view to a building and opens its buttons.
    void onMoveToBuildAndPlay(int buildingKey);
};
