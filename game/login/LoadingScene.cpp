#include "game/login/LoadingScene.h"

#include "game/app/NotBuilt.h"

LoadingScene* LoadingScene::create() { return notBuilt("show the loading scene"); }
