#include "game/battle/RoleConfig.h"

#include "game/base/NotBuilt.h"

void RoleConfig::initSoldierConfig() { notBuilt("prepare the soldiers of the battle replay"); }
