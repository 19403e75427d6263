#pragma once

#include "engine/base/Values.h"

/// The watchtower: whoever marches towards the player.
class EnemyInfoController : public engine::Object {
public:
    static EnemyInfoController* getInstance();

    void initEnemyData(const engine::Dictionary* world);
};
