#include "game/battle/BattleScene.h"

#include "game/app/NotBuilt.h"

BattleScene* BattleScene::create() { return notBuilt("replay a battle"); }
