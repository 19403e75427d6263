/*
 * Keeps a plain list of treasure maps and answers questions about them by searching through it.
 * Records come in as a whole array, which replaces the list, or one at a time, and go out again by
 * their uuid. The two sending methods only put requests to the server and leave the list as it is.
 */
#include "game/world/model/TreasureMaps.h"

#include "game/base/Lists.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/net/SendAndThen.h"
#include "game/world/commands/TreasureCommands.h"
#include "game/world/WorldController.h"

using namespace engine;

void TreasureMaps::initTreasureInfo(const Array* maps) {
    clearTreasureInfo();
    for (auto* map : recordsOf(maps)) addTreasureInfo(map);
}

void TreasureMaps::addTreasureInfo(const Dictionary* data) {
    TreasureInfo map;
    readAll(data, {{"uuid", map.uuid},
                   {"treasureId", map.treasureId},
                   {"currentOwner", map.currentOwner},
                   {"originalOwner", map.originalOwner},
                   {"targetId", map.targetId},
                   {"time", map.time},
                   {"colour", map.colour},
                   {"state", map.state}});
    // Removal goes by the uuid, so a record without one could not be taken out singly and is left
    // out.
    if (!map.uuid.empty()) m_treasures.push_back(map);
}

void TreasureMaps::removeTreasureInfo(const std::string& uuid) {
    if (auto map = std::ranges::find(m_treasures, uuid, &TreasureInfo::uuid); map != m_treasures.end()) m_treasures.erase(map);
}

bool TreasureMaps::isTreasureAt(int tile) const { return std::ranges::count(m_treasures, tile, &TreasureInfo::targetId) > 0; }

std::vector<TreasureInfo> TreasureMaps::getTreasureList(int colour) const {
    // Thins out a copy, so the caller's list doesn't change when maps come or go later.
    auto maps = m_treasures;
    std::erase_if(maps, [=](auto& map) { return map.colour != colour; });
    return maps;
}

// The area is a square with its edges included: for a map that leads to (100, 100), the point
// (105, 95) lies in it and (106, 100) does not.
bool TreasureMaps::inTreasureArea(Vec2 point) const {
    constexpr float reach = 5;
    return std::ranges::any_of(m_treasures, [=](auto& map) {
        auto [x, y] = world().getPointByIndex(map.targetId) - point;
        return std::abs(x) <= reach && std::abs(y) <= reach;
    });
}

void TreasureMaps::sendGetTreasureCMD(int itemId) {
    if (tools().findTool(itemId)) (new WorldTreasureMapGetCommand(itemId))->sendAndRelease();
}

void TreasureMaps::speedupTreasureMap(const std::string& marchUuid) {
    sendAndWait(new WorldTreasureMapSpeedupCommand(marchUuid));
}
