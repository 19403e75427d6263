#include "game/legacy/DragonScene.h"

#include "game/base/NotBuilt.h"

DragonScene* DragonScene::create() { return notBuilt("show the dragon's valley"); }
DragonScene* DragonScene::instance() { return notBuilt("find the dragon's valley"); }
void DragonScene::leaveDragonScene() { notBuilt("leave the dragon's valley"); }
