#include "game/legacy/ImperialScene.h"

#include "game/base/NotBuilt.h"

void ImperialScene::reSetTalkTime() { notBuilt("let the next of the old city's people talk"); }
