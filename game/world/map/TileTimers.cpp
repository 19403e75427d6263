#include "game/world/map/TileTimers.h"

#include "engine/widgets/Label.h"
#include "game/base/Lists.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/State.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TileDrawing.h"
#include "game/world/model/Palaces.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr float lookInterval = 0.1f;  // seconds

/// The server tells at once of the wars at home. Of one abroad only the tile itself knows, from when it was fetched.
const WarTimes& warFor(const WorldCityInfo& tile) {
    auto* war = tile.cityType == ZodiacBuilding ? findIn(world().zodiacActivities, tile.getMainIndex())
                                                : findIn(world().activities, WorldActivityType::ThroneWar);
    if (war && WorldGeometry::isInSelfServer(tile.serverId)) return *war;
    return tile.warBuilding();
}

}  // namespace

void TileTimers::update(float seconds) {
    m_secondsToNext -= seconds;
    if (m_secondsToNext > 0) return;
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
    if (m_now > tile.endTime) {
        m_view.tileItems().releaseCity(tile);
        m_view.tileItems().delBatchItem(BatchTagType::MonsterIdle, tile.cityIndex);
        tile.setInfo(tile.cityIndex, tile.serverId);
    } else if (tile.monster.needRedraw) {
        m_view.createCity(tile);
        tile.monster.needRedraw = false;
    }
}

void TileTimers::updateWarBuilding(WorldCityInfo& tile) {
    int index = tile.getMainIndex();
    if (index != tile.cityIndex) return;
    bool isPalace = tile.cityType == ZodiacBuilding;
    auto& war = warFor(tile);
    auto state = isPalace ? WorldActivities::getZodiacActivityState(war) : WorldActivities::getKingActivityState(war);
    if (state != std::exchange(m_warStates[index], state)) m_view.createCity(tile);
    auto* label = isPalace ? m_layers.m_zodiacTimeNode->getChildByTag(index + MapLayers::palaceTimeTag)
                           : m_layers.m_throneTimeNode->getChildByTag(index);
    if (auto* time = dynamic_cast<Label*>(label)) showCountDown(*time, tile, war, state);
}

void TileTimers::showCountDown(Label& label, const WorldCityInfo& tile, const WarTimes& war, WorldActivityState state) const {
    using enum WorldActivityState;
    constexpr int64_t longestNotice = 172800;  // seconds
    if (state != Closed && state != Open && state != Fighting) return;
    double appointmentEnd = appointmentEndOf(tile);
    double end = state == Closed          ? war.openTime
                 : state == Fighting      ? war.endTime
                 : appointmentEnd > m_now ? appointmentEnd
                                          : war.startTime;
    auto left = int64_t(std::max(end - m_now, 0.0) / 1000);
    bool isHidden = state == Fighting ? tile.cityType == Trebuchet : state == Closed && left > longestNotice;
    label.setString(isHidden ? "" : CC_SECTOA(left));
}

void TileTimers::updateVillage(const WorldCityInfo& tile) {
    // The time stays: the holder's other villages have yet to lose their shields.
    double endTime = world().holderOf(tile.playerName).villageProtectEndTime;
    if (endTime > m_now) m_view.tileItems().addBatchItem(BatchTagType::VillageProtect, tile.cityIndex);
    else if (endTime > 1) m_view.tileItems().delBatchItem(BatchTagType::VillageProtect, tile.cityIndex);
}
