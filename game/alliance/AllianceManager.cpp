#include "game/alliance/AllianceManager.h"

#include "game/app/NotBuilt.h"

AllianceManager* AllianceManager::getInstance() {
    static AllianceManager manager;
    return &manager;
}

void AllianceManager::showRecAlliance() { notBuilt("recommend an alliance to join"); }
