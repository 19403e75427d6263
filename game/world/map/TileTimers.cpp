/*
 * Compares end times in the world's store with the map's clock, about ten times a second, and
 * changes the drawing to match. `update` reads the clock once into `m_now`, which the other
 * methods share, so they give right results only within a pass. A pass goes first through the
 * times kept per player and the village fires, then through the tiles that the store gives for the
 * fetch centre, by kind. Fires and city shields that have ended are struck from the store as well,
 * so their items are taken off just once.
 */
#include "game/world/map/TileTimers.h"

#include "engine/widgets/Label.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/State.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TileDrawing.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr float lookInterval = 0.1f;  // seconds

}  // namespace

void TileTimers::update(float seconds) {
    m_secondsToNext -= seconds;
    if (m_secondsToNext > 0) return;
    // Set, not added to, so a long frame leads to one pass and no catching up: a frame of 0.35 s
    // brings one look, and the next comes no sooner than 0.1 s later.
    m_secondsToNext = lookInterval;
    m_now = mapTime();
    updatePlayers();
    auto& store = world();
    for (int index : store.getCurrentTile(m_view.getMap()->getFetchCentre()))
        if (auto* tile = store.findTile(index)) updateTile(*tile);
}

bool TileTimers::expires(double& endTime) const {
    if (endTime <= 1 || endTime > m_now) return false;
    endTime = 0;
    return true;
}

void TileTimers::updatePlayers() {
    auto& items = m_view.tileItems();
    for (auto& [name, holder] : world().playerTiles) {
        if (expires(holder.fireEndTime)) items.delBatchItem(BatchTagType::CityFire, holder.cityIndex);
        if (expires(holder.protectEndTime)) items.delBatchItem(BatchTagType::CityProtect, holder.cityIndex);
        // A shield that ended just above is 0 by now and stops here, too. A running one is asked
        // for again at each pass, as the tile's nodes may have come since.
        if (holder.protectEndTime <= m_now) continue;
        auto* city = world().findTile(holder.cityIndex);
        if (city && city->cityType == PlayerCity && city->playerName == name && items.hasNodes(holder.cityIndex))
            items.addBatchItem(BatchTagType::CityProtect, holder.cityIndex);
    }
    std::erase_if(world().villageFireTimes, [&](auto& fire) {
        if (fire.second > m_now) return false;
        items.delBatchItem(BatchTagType::CityFire, fire.first);
        return true;
    });
}

void TileTimers::updateTile(WorldCityInfo& tile) {
    switch (tile.cityType) {
        case OccupiedTile: return updateDig(tile);
        case WildMonster:
        case ActivityBoss: return updateMonster(tile);
        case Throne:
        case Trebuchet:
        case ZodiacBuilding: return updateWarBuilding(tile);
        case Village: return updateVillage(tile);
        default: return;
    }
}

void TileTimers::updateDig(const WorldCityInfo& tile) {
    auto* bar = m_layers.m_unbatchLabelNode->getChildByTag(tile.cityIndex);
    auto* label = bar ? bar->find<Label>("txt_time") : nullptr;
    auto* diggers = label ? world().findDiggers(tile.cityIndex, tile.serverId) : nullptr;
    if (diggers) label->setString(CC_SECTOA(int64_t(diggers->treasureMapFinishTime - m_now) / 1000));
}

void TileTimers::updateMonster(WorldCityInfo& tile) {
    // An end time of 0 counts as passed here, unlike in `expires`, so the tile is wiped.
    if (m_now > tile.endTime) {
        m_view.tileItems().releaseCity(tile);
        m_view.tileItems().delBatchItem(BatchTagType::MonsterIdle, tile.cityIndex);
        tile.setInfo(tile.cityIndex, tile.serverId);
    } else if (tile.monster.needRedraw) {
        m_view.createCity(tile);
        tile.monster.needRedraw = false;
    }
}

void TileTimers::updateWarBuilding(const WorldCityInfo& tile) {
    int index = tile.getMainIndex();
    if (index != tile.cityIndex) return;
    WarCountdown war(tile);
    // A building seen for the first time is compared with a default `WarCountdown`, which the map
    // puts in. The new one is stored in the same step, so each change leads to one redraw.
    if (war != std::exchange(m_drawnWars[index], war)) m_view.createCity(tile);
    auto* time = tile.cityType == ZodiacBuilding ? m_layers.m_zodiacTimeNode->getChildByTag(index + MapLayers::palaceTimeTag)
                                                 : m_layers.m_throneTimeNode->getChildByTag(index);
    auto* label = dynamic_cast<Label*>(time);
    if (label) label->setString(war.end == 0 ? "" : CC_SECTOA(int64_t(std::max(war.end - m_now, 0.0) / 1000)));
}

void TileTimers::updateVillage(const WorldCityInfo& tile) {
    // The time stays: the holder's other villages have yet to lose their shields.
    double endTime = world().holderOf(tile.playerName).villageProtectEndTime;
    if (endTime > m_now) m_view.tileItems().addBatchItem(BatchTagType::VillageProtect, tile.cityIndex);
    else if (endTime > 1) m_view.tileItems().delBatchItem(BatchTagType::VillageProtect, tile.cityIndex);
}
