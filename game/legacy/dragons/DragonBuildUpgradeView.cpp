#include "game/legacy/dragons/DragonBuildUpgradeView.h"

#include "game/legacy/buildings/BuildingScene.h"

int DragonBuildUpgradeView::freeQueue() const {
    return QueueController::getInstance()->canMakeItemByType(QueueType::DragonBuilding, m_step.seconds);
}

bool DragonBuildUpgradeView::send(int gold, bool atOnce) {
    bool buysMissing = !atOnce && gold > 0;
    if (isNew()) return dragonBuildings().startOpenFunBuild(m_id, m_pos, gold, buysMissing);
    if (!dragonBuildings().startUpFunBuild(m_id, gold, buysMissing)) return false;
    if (!atOnce) BuildingScene::tell(&BuildingScene::showBuildBtns, m_id);
    return true;
}
