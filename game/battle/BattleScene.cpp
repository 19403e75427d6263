#include "game/battle/BattleScene.h"

#include "game/base/NotBuilt.h"

BattleScene* BattleScene::create() { return notBuilt("replay a battle"); }
