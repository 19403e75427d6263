#include "game/legacy/ImperialScene.h"

#include "game/base/NotBuilt.h"

void ImperialScene::reSetTalkTime() { notBuilt("let the next of the old city's people talk"); }
void ImperialScene::onFlyOutPut(int, int, int) { notBuilt("let a building's yield fly to the HUD"); }
void ImperialScene::removeCustomBatchLayer() { notBuilt("take the old city's own look away"); }
ImperialScene* ImperialScene::current() { return notBuilt("find the old city"); }
void ImperialScene::onMoveToPos(float, float, int, float, float, bool) { notBuilt("move the old city's camera"); }
void ImperialScene::onShowSpeBtnsView(int, int, int) { notBuilt("show a special building's ring"); }
void ImperialScene::onRemoveSpeBuild() { notBuilt("take cleared ground away"); }
