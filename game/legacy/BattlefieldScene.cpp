#include "game/legacy/BattlefieldScene.h"

#include "game/app/NotBuilt.h"

BattlefieldScene* BattlefieldScene::create() { return notBuilt("show the siege"); }
