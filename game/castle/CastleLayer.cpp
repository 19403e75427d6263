#include "game/castle/CastleLayer.h"

#include "engine/base/Log.h"
#include "engine/draw/TextureCache.h"
#include "engine/scene/Actions.h"
#include "game/alliance/AllianceManager.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/text/NumberLists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/CityCommands.h"
#include "game/castle/CrazyParam.h"
#include "game/castle/MainLayer.h"
#include "game/castle/rooms/RoomFigures.h"
#include "game/castle/rooms/RoomNotice.h"
#include "game/common/Queues.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/TimeRwdShowView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/castle/Rooms.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int selectedZ = 10000;
constexpr auto tavernGroup = "Node_7";  // of the layout

/// Lower rooms, and those further left, stand in front.
int drawingOrder(Vec2 place) { return int(5000 - place.y - place.x); }

bool mayStandAt(int buildingType, int position) {
    return std::ranges::count(numbersIn<int>(city().getBuildByPos(position), ";"), buildingType) > 0;
}

/// Whether what is in each room, if anything, may be in the other.
bool mayChangePlaces(const RoomOccupant& a, const RoomOccupant& b) {
    auto fits = [](auto& guest, auto& room) {
        return guest.buildingType == RoomOccupant::nothing || mayStandAt(guest.buildingType, room.position);
    };
    return fits(a, b) && fits(b, a);
}

/// The first room that fits; null for none.
template <class Fits>
_CASTLE_ROOM* firstOf(std::vector<_CASTLE_ROOM>& rooms, Fits fits) {
    auto found = std::ranges::find_if(rooms, fits);
    return found == rooms.end() ? nullptr : &*found;
}

/// The level of the castle that opens one of its two upper floors.
int levelOfFloor(size_t floor) { return numberAt<int>(rowFor("room_set")->text("changeLevel"), ";", floor); }

/// Fetches a piece that is done. The forge opens all the same: the player may come to forge another.
void fetchForgedPiece() {
    if (auto* queue = queues().findDone(QueueType::Forging)) equipment().startFinishCrtEquip(queue->uuid);
}

void collectTrained(int queueType) {
    if (auto* queue = queues().findDone(queueType)) queues().collectSolider(queue->qid);
}

/// Notes that the player hears of what a level of the castle has brought; false when he has heard it before.
bool noteHeard(int castleLevel) {
    auto key = fmt::format("name_{}showUpCastle{}", player().uid, castleLevel);
    if (deviceStore().integer(key) == 1) return false;
    remember(key, 1);
    return true;
}

}  // namespace

CastleLayer* CastleLayer::create(MainLayer* city) { return makeInitialised<CastleLayer>(city); }

bool CastleLayer::init(MainLayer* city) {
    m_city = city;
    m_roomScale = float(rowFor("room_set")->number("default_scale"));
    initRoom();
    auto* throneRoom = getMainRoom();
    updateCastleLevel(throneRoom ? throneRoom->level : 1);
    observe(this, News::castleLevelChanged, &CastleLayer::ChangeCastleLevel);
    for (auto news : {News::buildingsMoved, News::freshState}) observe(this, news, &CastleLayer::clearLeftRooms);
    observe(this, News::moveMarked, &CastleLayer::highlightMoving);
    observe(this, News::movingEnded, &CastleLayer::cancelChoseStatus);
    scheduleUpdate();
    return true;
}

void CastleLayer::initRoom() {
    m_root = CCCommonUtils::createNode("Castle_Newtown.csb");
    if (!m_root) return;
    m_root->setAnchorPoint({0, 0});
    addChild(m_root, -1);
    for (auto* group : {"Node_4", "Node_5", tavernGroup}) addRooms(group);
    update(0);
    cancelChoseStatus();
}

void CastleLayer::addRooms(std::string_view group) {
    auto* parent = m_root->getChildByName(group);
    if (!parent) return;
    auto toCastle = m_root->localTransform() * parent->localTransform();
    for (size_t i = 0; i < parent->getChildrenCount(); ++i) {
        auto* node = dynamic_cast<Sprite*>(parent->getChildByName(fmt::format("room_{:02}", i)));
        if (!node) return logWarning("Castle_Newtown.csb: {} has no room {}", group, i);
        _CASTLE_ROOM room;
        room.position = int(m_rooms.size());
        room.node = node;
        room.place = node->getPosition();
        room.home = toCastle.apply(room.place);
        room.workerSpeed = 100 + 20 * RoomFigures::chance();
        if (group == tavernGroup) {
            room.buildingType = BuildingType::Tavern;
            room.buildingKey = FunBuildController::getBuildKey(BuildingType::Tavern, 0);
            room.level = 1;
        }
        node->setLocalZ(drawingOrder(room.place));
        refreshRoomUI(room, false);
        m_rooms.push_back(std::move(room));
    }
}

void CastleLayer::onEnter() {
    TextureCache::shared().removeUnused();
    updateRoomDisable();
}

// The buildings in the rooms

void CastleLayer::findBuildings() {
    m_buildings.assign(m_rooms.size(), nullptr);
    for (auto& [key, building] : state().imperialInfo) {
        if (building.pos < 0 || size_t(building.pos) >= m_rooms.size() || building.isVillage()) continue;
        auto*& there = m_buildings[size_t(building.pos)];
        if (!there || there->uuid.empty()) there = &building;
    }
}

/// What stands in a room in this frame; null for nothing.
const FunBuildInfo* CastleLayer::buildingIn(const _CASTLE_ROOM& room) const {
    return m_buildings[size_t(&room - m_rooms.data())];
}

/// Binds the room to the building at its position. A room whose building is gone keeps what it shows, unless that was never
/// finished.
void CastleLayer::loadParamByServer(_CASTLE_ROOM& room) {
    if (room.isTavern() || room.isMoving) return;
    auto* building = buildingIn(room);
    if (!building || building->uuid.empty()) {
        if (room.level <= 0) room.buildingType = RoomOccupant::nothing;
        return;
    }
    room.position = building->pos;
    room.buildingKey = FunBuildController::getBuildKey(building->type, building->pos);
    room.uuid = building->uuid;
    if (room.level == building->level && room.buildingType == building->type) return;

    if (room.buildingType != building->type) room.setGoods(nullptr);  // the former building's goods
    bool hadBuilding = room.level >= 0;
    room.level = building->level;
    room.buildingType = building->type;
    refreshRoomUI(room, hadBuilding);
    if (!hadBuilding) return;
    if (room.buildingType == BuildingType::Main) updateRoomDisable();
    if (&room == m_selected && room.isSelected()) m_city->hideButtons();
}

void CastleLayer::refreshRoomUI(_CASTLE_ROOM& room, bool animate) {
    auto* tables = CrazyParam::getInstance();
    bool isThroneRoom = room.position == 0;
    int pictured = isThroneRoom ? int(BuildingType::Main) : room.level > 0 ? room.buildingType : int(RoomOccupant::nothing);
    if (auto* picture = CCLoadSprite::loadResource(tables->getPicNameByType(pictured))) room.node->setFrame(picture);
    room.node->setScale(m_roomScale);
    RoomFigures::removeArmature(room);

    if (!room.holder) {
        room.holder = Node::create();
        room.node->addChild(room.holder, 1);
        room.panel = RoomPanel::create(isThroneRoom);
        Size size = room.node->getContentSize();
        room.panel->setPosition(size.width / 2, size.height / 2);
        room.node->addChild(room.panel, 7);
    }
    if (animate) RoomFigures::revealBuilding(room);
}

/// Empties the rooms whose buildings stand elsewhere now.
void CastleLayer::clearLeftRooms() {
    findBuildings();
    for (auto& room : m_rooms) {
        if (room.isTavern() || room.level < 0 || buildingIn(room)) continue;
        static_cast<RoomOccupant&>(room) = {.position = room.position};
        room.setGoods(nullptr);
        refreshRoomUI(room, false);
    }
}

// The floors

void CastleLayer::updateRoomDisable() {
    if (auto* throneRoom = getMainRoom()) updateCastleLevel(throneRoom->level);
}

void CastleLayer::updateCastleLevel(int level) {
    if (!m_root) return;
    auto open = [&](size_t floor, std::initializer_list<const char*> groups) {
        for (auto* group : groups)
            if (auto* node = m_root->getChildByName(group)) node->setVisible(level >= levelOfFloor(floor));
    };
    open(0, {"Node_2", "Node_5"});
    open(1, {"Node_3"});
}

/// Tells the player that a floor is open, as soon as nothing else is going on.
void CastleLayer::tellOfFloors() {
    auto* throneRoom = getMainRoom();
    bool isQuiet = isRunning() && !isAnyViewOpen() && scenes().isAtRest() && transport().isAtRest();
    if (!throneRoom || !isQuiet || GuideController::share()->isInTutorial()) return;
    int level = throneRoom->level;  // a castle of a higher level has long had its floors, if on another phone
    bool hasGrown = level == levelOfFloor(0) || level == levelOfFloor(1);
    if (hasGrown && noteHeard(level)) YesNoDialog::showYesDialog(textFor(Text::upperFloorsAreOpen));
}

// Finding rooms

_CASTLE_ROOM* CastleLayer::getRoomByPos(int position) {
    return firstOf(m_rooms, [=](auto& room) { return room.position == position; });
}

_CASTLE_ROOM* CastleLayer::getRoomByType(int buildingType) {
    return firstOf(m_rooms, [=](auto& room) { return room.buildingType == buildingType; });
}

_CASTLE_ROOM* CastleLayer::getFreeRoomFor(int buildingType) {
    return firstOf(m_rooms, [=](auto& room) {
        return room.buildingType == RoomOccupant::nothing && !room.isWorking() && room.node->getParent()->isVisible() &&
               mayStandAt(buildingType, room.position);
    });
}

_CASTLE_ROOM* CastleLayer::getRoomByTexture(const Node* roomNode) {
    return firstOf(m_rooms, [=](auto& room) { return room.node.get() == roomNode; });
}

_CASTLE_ROOM* CastleLayer::roomAt(Vec2 point) {
    return firstOf(m_rooms, [&](auto& room) {
        Size size = room.node->getContentSize();
        return std::abs(point.x - room.home.x) < size.width / 2 && std::abs(point.y - room.home.y) < size.height / 2 &&
               room.node->getParent()->isVisible();
    });
}

// Taps

void CastleLayer::onTap(Vec2 point) {
    if (city().isMoving()) return chooseToMove(roomAt(point));
    bool isAnyInFront = m_selected && m_selected->isSelected();  // a selected room is larger than its place, and so is its bubble
    if (isAnyInFront && followNotice(*m_selected, point)) return;
    auto* room = roomAt(point);
    if (!room) {
        cancelChoseStatus();
        m_city->hideButtons();
    } else if (!followNotice(*room, point) && !takeOffer(*room) && !m_city->bringIntoSight(*room)) {
        showRoomButton(room);
    }
}

/// Takes a room for the item that moves a building: it asks for the building, and then for its new place.
void CastleLayer::chooseToMove(_CASTLE_ROOM* room) {
    city().CancelLastSetPos();  // the question about the new place has been closed with other views
    auto& chosen = city().getMovePositions();
    if (!room || room->isTavern() || std::ranges::count(chosen, room->position) > 0) return;
    if (chosen.empty()) {
        if (room->buildingType == RoomOccupant::nothing || room == getMainRoom()) return;
        m_city->hideButtons();
        cancelChoseStatus();
    } else if (!mayChangePlaces(*getRoomByPos(chosen.front()), *room)) {
        return CCCommonUtils::flyWarning(textFor(Text::buildingNeedsOtherRoom));
    }
    city().SetMoveBuildPos(room->position);
}

void CastleLayer::highlightMoving() {
    auto& chosen = city().getMovePositions();
    auto* room = chosen.empty() ? nullptr : getRoomByPos(chosen.front());
    if (room && !room->isSelected()) highlight(*room);
}

/// Does at once what the room has offered in its bubble, if that was tapped.
bool CastleLayer::followNotice(const _CASTLE_ROOM& room, Vec2 point) {
    auto offer = noticeOf(room, room.hasGoodsReady()).offer;
    bool mayFollow = m_city->getMainLayerType() == MainLayer::Normal && !GuideController::share()->isInTutorial();
    if (!offer || !mayFollow || !room.panel->isNoticeAt(toWorld(point))) return false;
    m_city->actInRoom(room, *offer);
    return true;
}

void CastleLayer::cancelChoseStatus() {
    for (auto& room : m_rooms) {
        if (!room.isSelected()) continue;
        room.node->stopAllActions();
        room.node->runAction(scaleTo((room.node->getScale() - m_roomScale) / 10, m_roomScale));
        room.light->removeFromParent();
        room.light = nullptr;
        room.node->setLocalZ(drawingOrder(room.place));
        room.node->getParent()->setLocalZ(0);
    }
}

bool CastleLayer::showRoomButton(_CASTLE_ROOM* room) {
    cancelChoseStatus();
    m_selected = room;
    if (!room) return false;
    if (m_city->getMainLayerType() == MainLayer::MoveRooms) {
        chooseToSwap(*room);
        return true;
    }
    m_city->showButtons(room);
    highlight(*room);
    return true;
}

/// Gives the player at once what waits for a tap on the room. False when the room is to open like any other.
bool CastleLayer::takeOffer(_CASTLE_ROOM& room) {
    if (room.buildingType == BuildingType::Forge) fetchForgedPiece();
    if (room.hasGoodsReady() && collect(room)) return true;
    if (m_city->getMainLayerType() == MainLayer::MoveRooms) return false;
    return room.isTavern() ? openPort(room) : room.buildingType == BuildingType::Stone && openCargo();
}

/// Fetches what lies ready in a room, whatever else goes on there; false when the room is to open like any other.
bool CastleLayer::collect(_CASTLE_ROOM& room) {
    m_city->hideButtons();
    switch (room.buildingType) {
        case BuildingType::Iron: callMilitia(room.position); break;
        case BuildingType::Embassy: alliances().sendHelpAllToServer(openingInstead(room.position)); break;
        case BuildingType::Forts: collectTrained(QueueType::Fort); break;
        case BuildingType::Barracks:
            collectTrained(QueueType::Training);
            room.setGoods(nullptr);
            return false;  // the player may come to train others
        default: fetchGoods(room, RefusalNotice::Banner); return true;
    }
    room.setGoods(nullptr);  // the next tap is for the room itself; what is still there is soon offered again
    return true;
}

void CastleLayer::callMilitia(int position) {
    auto* command = new HavestMilitiaManCommand;
    command->setFailCallback(openingInstead(position));
    sendAndWait(command);
}

/// Asks the server for what a workshop has made. A second request, while this one is under way, is none.
void CastleLayer::fetchGoods(_CASTLE_ROOM& room, RefusalNotice notice) {
    auto* queue = queues().findOfType(CCCommonUtils::getQueueTypeByBuildType(room.buildingType));
    if (!queue) return;
    room.isCollecting = true;
    auto* command = new HavestEquipCommand(queue->uuid, notice);
    command->setFailCallback(Callback::create(this, [this, position = room.position](Object*) {
        auto* workshop = getRoomByPos(position);
        bool hasPlayerAsked = workshop && std::exchange(workshop->isCollecting, false);
        if (hasPlayerAsked) openInstead(position);
    }));
    command->sendAndRelease();
}

Callback* CastleLayer::openingInstead(int position) {
    return Callback::create(this, [this, position](Object*) { openInstead(position); });
}

/// Opens the room like any other, when a tap has fetched nothing; unless the player has gone on to another.
void CastleLayer::openInstead(int position) {
    if (isRunning() && !m_city->isShowingButtons()) showRoomButton(getRoomByPos(position));
}

/// Shows the gift that waits at the port. False when the room is to open like any other.
bool CastleLayer::openPort(_CASTLE_ROOM& room) {
    if (!isPortGiftWaiting()) return false;
    m_city->hideButtons();
    m_selected = &room;
    highlight(room);
    openPopup(PortActView::create());
    tellGuide(fmt::format("MC_{}", room.buildingType));
    return true;
}

/// Shows the cargo that has arrived, or tells that it has not. False when the room is to open like any other.
bool CastleLayer::openCargo() {
    int64_t arrival = port().cargoTime;
    if (arrival <= 0) return false;
    if (unixTime() < arrival) {
        CCCommonUtils::flyWarning(textFor(Text::cargoNotArrivedYet));
        return false;
    }
    auto* cargo = TimeRwdShowView::create();
    if (!cargo) return false;
    openPopup(cargo);
    m_city->hideButtons();
    return true;
}

/// Lets the selected room come forward and shine.
void CastleLayer::highlight(_CASTLE_ROOM& room) {
    constexpr int lightTag = 33;
    room.light = CCLoadSprite::createSprite(lightOf(room));
    room.light->setPosition(room.panel->getPosition());
    room.light->runAction(repeatForever(sequence({fadeTo(1, 125), fadeTo(0.5f, 255)})));
    room.node->addChild(room.light, 0, lightTag);
    room.node->stopAllActions();
    room.node->runAction(sequence({scaleTo(0.1f, 1.5f * m_roomScale), scaleTo(0.2f, 1.1f * m_roomScale),
                                   scaleTo(0.2f, 1.4f * m_roomScale), easeIn(scaleTo(0.1f, 1.3f * m_roomScale), 0.05f)}));
    room.node->setLocalZ(selectedZ);
    room.node->getParent()->setLocalZ(1);
}
