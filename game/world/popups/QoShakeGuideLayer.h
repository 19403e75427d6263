#pragma once

#include "engine/scene/Scene.h"
#include "game/base/NotBuilt.h"

/// Teaches the player to shake the phone to find monsters.
class QoShakeGuideLayer : public engine::Layer {
public:
    static QoShakeGuideLayer* create() { return notBuilt("teach to shake the phone"); }
};
