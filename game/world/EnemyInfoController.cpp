/*
 * Gets the controller from PlayerObjects; its alertLevel starts at -1, for which isCityInDanger is
 * false.
 */
#include "game/world/EnemyInfoController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

EnemyInfoController* EnemyInfoController::getInstance() { return PlayerObjects::get<EnemyInfoController>(); }

void EnemyInfoController::initEnemyData(const engine::Dictionary*) { notBuilt("know who marches towards the player"); }
