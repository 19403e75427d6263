#include "game/city/MainLayer.h"

#include "game/app/NotBuilt.h"

MainLayer* MainLayer::create() { return notBuilt("show the city"); }
void MainLayer::onMoveToBuildAndPlay(int) { notBuilt("look at a building"); }
