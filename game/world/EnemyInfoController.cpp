#include "game/world/EnemyInfoController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

EnemyInfoController* EnemyInfoController::getInstance() { return PlayerObjects::get<EnemyInfoController>(); }

void EnemyInfoController::initEnemyData(const engine::Dictionary*) { notBuilt("know who marches towards the player"); }
