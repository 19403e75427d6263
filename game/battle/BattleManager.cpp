#include "game/battle/BattleManager.h"

BattleManager* BattleManager::shared() {
    static BattleManager manager;
    return &manager;
}
