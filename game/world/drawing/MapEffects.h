#pragma once

#include "engine/base/Values.h"
#include "game/base/NotBuilt.h"
#include "game/world/map/MapPart.h"

/// What is seen on the map for a moment.
class MapEffects : public MapPart {
public:
    using MapPart::MapPart;

    void showFirework(const engine::Dictionary* data) { notBuilt("let fireworks off"); }
    void showAutograph() { notBuilt("show the signatures over cities again"); }
    void playFreshResAni(int index) { notBuilt("let a resource point appear"); }
    void updateWinNum(int index) { notBuilt("show a streak of wins"); }
    void trebuchetAttack(const engine::Dictionary* data) { notBuilt("show a trebuchet's shot"); }
};
