#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/CastleLayer.h"
#include "game/castle/rooms/RoomFigures.h"
#include "game/castle/rooms/RoomNotice.h"
#include "game/common/HighestLevels.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/texts/castle/Rooms.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

// What goes on in the castle's rooms. Controllers end the work; rooms only show it.

namespace {

/// Shows the work of a room's builders, or else what ends first.
void showWork(_CASTLE_ROOM* room, const QueueInfo& queue, int workState) {
    auto remaining = float(queue.updateTime - gameTime());
    if (!room || remaining <= 0 || room->isUnderConstruction()) return;
    if (workState == RoomWork::Queue && room->isWorking() && room->remainingTime <= remaining) return;
    room->remainingTime = remaining;
    room->totalTime = float(queue.updateTime - queue.startTime);
    room->workState = workState;
}

/// Whether builders are at work in a room, also in the moments before the server has agreed and after the last second.
bool isAtWork(const _CASTLE_ROOM& room, const FunBuildInfo* building) {
    return room.isUnderConstruction() || (building && building->state != BuildingState::Idle);
}

}  // namespace

void CastleLayer::update(float) {
    findBuildings();
    for (auto& room : m_rooms) loadParamByServer(room);
    refreshQueue();
    auto now = gameTime();
    if (std::exchange(m_time, now) != now) {
        offerGoods();
        tellOfFloors();
    }
    for (auto& room : m_rooms) {
        if (room.isWorking()) RoomFigures::showBusyArmature(room);
        else RoomFigures::hideBusyArmature(room);
        showUI(room);
    }
}

void CastleLayer::refreshQueue() {
    for (auto& room : m_rooms) room.remainingTime = 0;
    for (auto& [id, queue] : state().allQueuesInfo) {
        switch (queue.type) {
            case QueueType::Building: showBuildingWork(queue); break;
            case QueueType::Healing: showWork(getRoomByType(BuildingType::Hospital), queue, RoomWork::Queue); break;
            case QueueType::Research: showWork(getRoomByType(BuildingType::Research), queue, RoomWork::Queue); break;
            case QueueType::Fort: showWork(getRoomByType(BuildingType::Forts), queue, RoomWork::Queue); break;
            case QueueType::Crafting1: showCrafting(getRoomByType(BuildingType::TradingPost), queue); break;
            case QueueType::Crafting2: showCrafting(getRoomByType(BuildingType::Alchemist), queue); break;
            case QueueType::Crafting3: showCrafting(getRoomByType(BuildingType::Forge), queue); break;
            case QueueType::Forging: showWork(getRoomByType(BuildingType::Forge), queue, RoomWork::Queue); break;
            default: break;
        }
    }
}

void CastleLayer::showBuildingWork(const QueueInfo& queue) {
    if (queue.key.empty()) return;
    auto* room = getRoomByPos(FunBuildController::posOfKey(intOf(queue.key)));
    if (!room || room->isTavern()) return;
    bool isNew = room->level <= 0;
    showWork(room, queue, isNew ? RoomWork::Construction : RoomWork::Upgrade);
    if (!room->isUnderConstruction()) return;
    room->uuid = queue.uuid;
    if (isNew) room->buildingType = queue.itemId;
    constexpr float beginning = 2;
    RoomFigures::addBuildPic(*room, room->totalTime - room->remainingTime < beginning);
}

/// Shows the picture of what is made, which lies in the room until it has been fetched. When the server has emptied the queue
/// before the player came for it, the city fetches it, in silence: after a lost answer he has it already.
void CastleLayer::showCrafting(_CASTLE_ROOM* room, const QueueInfo& queue) {
    if (!room) return;
    bool isEmpty = queue.key.empty() && queue.updateTime == 0 && queue.startTime == 0;
    if (!isEmpty) {
        if (!room->goods)
            room->setGoods(CCLoadSprite::createSprite(CCCommonUtils::getIcon(queue.itemId), true, CCLoadSpriteType::Goods));
        room->areGoodsMade = queue.updateTime <= gameTime();
        return showWork(room, queue, RoomWork::Queue);
    }
    if (room->goods && !room->isCollecting) fetchGoods(*room, RefusalNotice::None);
    room->isCollecting = false;
    room->setGoods(nullptr);
}

/// Offers what can be collected at some times only.
void CastleLayer::offerGoods() {
    offer(BuildingType::Iron, state().isCanGetMilitiaMan(), CCCommonUtils::getResourceIconByType(Resource::Militia));
    offer(BuildingType::Forts, queues().findDone(QueueType::Fort), "fort_icon.png");
    offer(BuildingType::Barracks, queues().findDone(QueueType::Training), "quest_Solider.png");
    offer(BuildingType::Embassy, player().isInAlliance() && ownAlliance().helpcount > 0, "room_bangzhu.png");
}

/// Lays a sign for something to collect into a room, or takes it away. There is nothing to collect while a room is first built.
void CastleLayer::offer(int buildingType, bool isReady, std::string_view icon) {
    auto* room = getRoomByType(buildingType);
    if (!room) return;
    bool isOffered = isReady && room->level > 0;
    if (isOffered != (room->goods != nullptr)) room->setGoods(isOffered ? CCLoadSprite::createSprite(icon) : nullptr);
}

void CastleLayer::showUI(_CASTLE_ROOM& room) {
    RoomLook look{.time = m_time,
                  .secondsLeft = int(room.remainingTime),
                  .level = room.level,
                  .buildingType = room.buildingType,
                  .workState = room.workState,
                  .isSelected = room.isSelected(),
                  .hasGoodsReady = room.hasGoodsReady()};
    if (room.look == look) return;
    room.look = look;

    auto* building = buildingIn(room);
    if (!isAtWork(room, building)) RoomFigures::removeBuildPic(room);
    writePanel(room, building);
}

void CastleLayer::writePanel(const _CASTLE_ROOM& room, const FunBuildInfo* building) {
    auto& panel = *room.panel;
    panel.showLevel(room.level, building && building->level < highestBuildingLevel() && building->isUnLock());
    panel.showFreePlace(room.level <= 0 && !isAtWork(room, building));
    if (room.isWorking()) panel.showWork(workNameOf(room), room.remainingTime, room.totalTime);
    else panel.hideWork();
    if (room.isSelected()) panel.showName(textFor(room.level > 0 ? rowFor(room.buildingType)->text("name") : Text::buildingSite));
    else panel.hideName();
    auto notice = noticeOf(room, room.hasGoodsReady());
    panel.showGoods(room.hasGoodsReady() && notice.text.empty());
    panel.showNotice(notice);
}
