/*
 * Keeps the results of shaking and counts the screens that listen for it. Each reply about
 * monsters replaces the former list.
 */
#include "game/world/ShakeController.h"

#include "game/base/Lists.h"
#include "game/base/PlayerObjects.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/world/TileTexts.h"

ShakeController* ShakeController::getInstance() { return PlayerObjects::get<ShakeController>(); }

ShakeController::ShakeController() = default;
ShakeController::~ShakeController() = default;

void ShakeController::addAccelerometer() { ++m_users; }

// Stops at 0, so one removal too many does not swallow the next addition.
void ShakeController::removeAccelerometer() { m_users = std::max(m_users - 1, 0); }

void ShakeController::resetShakeMonsterData(const engine::Dictionary* params) {
    // The key sorts by distance, then by tile. Two monsters equally far away both stay, while a
    // tile that is listed twice keeps its first entry.
    std::map<std::pair<float, int>, Monster> byDistance;
    for (auto* entry : recordsOf(params->array("monsters"))) {
        Monster monster{.index = entry->integer("id"), .pointItem = entry->integer("pointItem")};
        byDistance.try_emplace({kilometresTo(monster.index), monster.index}, monster);
    }
    monsters.clear();
    for (auto& [distance, monster] : byDistance) monsters.push_back(monster);
}

void ShakeController::resetShakeDate() { alliances.clear(); }
