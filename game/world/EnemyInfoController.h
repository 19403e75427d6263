#pragma once

#include "engine/base/Values.h"

/// The watchtower: knows who marches towards the player.
class EnemyInfoController : public engine::Object {
public:
    static EnemyInfoController* getInstance();

    void initEnemyData(const engine::Dictionary* world);
    /// Whether the march to be warned of is one on the city: an attack, a rally or a monster.
    bool isCityInDanger() const { return alertLevel == 0 || alertLevel == 4 || alertLevel == 8; }

    int alertLevel = -1;  // the kind of that march; -1 for none
};
