#include "game/legacy/dragons/DragonBuildUpgradeView.h"

#include "game/legacy/buildings/BuildingScene.h"

int DragonBuildUpgradeView::freeQueue() const { return queues().canMakeItemByType(QueueType::DragonBuilding, m_step.seconds); }

bool DragonBuildUpgradeView::send(int gold, bool atOnce) {
    auto mode = atOnce ? GoldMode::All : gold > 0 ? GoldMode::Missing : GoldMode::None;
    if (isNew()) return dragonBuildings().startOpenFunBuild(m_id, m_pos, gold, mode);
    if (!dragonBuildings().startUpFunBuild(m_id, gold, mode)) return false;
    if (!atOnce) BuildingScene::tell(&BuildingScene::showBuildBtns, m_id);
    return true;
}
