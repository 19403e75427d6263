#include "game/legacy/BattlefieldScene.h"

#include "game/base/NotBuilt.h"

BattlefieldScene* BattlefieldScene::create() { return notBuilt("show the siege"); }
