/*
 * Sends the order from the popup: a new building needs its type and place, an existing one only
 * its key, and a waited-for upgrade also refreshes the buttons on the shown scene.
 */
#include "game/legacy/dragons/DragonBuildUpgradeView.h"

#include "game/buildings/BuildingCommands.h"
#include "game/legacy/buildings/BuildingScene.h"

bool DragonBuildUpgradeView::send(int gold, bool atOnce) {
    auto mode = goldModeOf(gold, atOnce);
    if (isNew()) return dragonBuildings().startOpenFunBuild(m_id, m_pos, gold, mode);
    if (!dragonBuildings().startUpFunBuild(m_id, gold, mode)) return false;
    if (auto* scene = BuildingScene::shown(); scene && !atOnce) scene->showBuildBtns(m_id);
    return true;
}
