#include "game/legacy/ImperialScene.h"

#include "game/base/NotBuilt.h"

void ImperialScene::reSetTalkTime() { notBuilt("let the next of the old city's people talk"); }
void ImperialScene::onFlyOutPut(int, int, int) { notBuilt("let a building's yield fly to the HUD"); }
void ImperialScene::removeCustomBatchLayer() { notBuilt("take the old city's own look away"); }
