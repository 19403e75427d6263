#pragma once

#include "engine/scene/Scene.h"

/// Replays the battle that the game state holds.
class BattleScene : public engine::Layer {
public:
    static BattleScene* create();
};
