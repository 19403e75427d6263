/*
 * Turns the server's description of a queue into a record and keeps it current. The constructor
 * reads the identity and then calls refresh, which also serves later updates; refresh passes any
 * work on to takeWork, which derives the key by the queue's type and hands building work to its
 * controller. The type therefore has to be known before either of them runs. The functions at the
 * end translate between queue types, display order and building types.
 */
#include "game/models/QueueInfo.h"

#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/QueueController.h"
#include "game/equipment/EquipmentController.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"
#include "game/world/WorldController.h"

#include "engine/base/Log.h"

using namespace engine;

QueueInfo::QueueInfo(const Dictionary* data) {
    readAll(data, {{"qid", qid}, {"type", type}, {"uuid", uuid}});
    // The offset depends on the type, so it is added after the reading. refresh leaves qid alone,
    // so the offset is added just once.
    qid += QueueController::getQID(type);
    refresh(data);
}

void QueueInfo::refresh(const Dictionary* data) {
    // readAll writes 0 for a missing key. Reading into a local first lets endTime survive an
    // update that does not carry it, whereas updateTime and startTime do become 0.
    double rentedUntil = 0;
    readAll(data, {{"endTime", gameClock(rentedUntil)}, {"updateTime", gameClock(updateTime)}, {"startTime", gameClock(startTime)}});
    if (rentedUntil > 0) endTime = rentedUntil;
    // Without the key the earlier answer stands.
    if (data->has("isHelped")) canHelp = data->integer("isHelped") == 0;
    // The rewards go to the game state rather than the queue, so those of the latest reply replace
    // the ones before.
    if (auto* rewards = data->as<Array>("sweepReward")) GlobalData::shared()->sweepRewards = rewards;
    if (auto* work = data->as<Dictionary>("itemObj")) takeWork(work);
}

void QueueInfo::takeWork(const Dictionary* work) {
    // Emptied first, because not every path below sets them again and remains of the previous work
    // would otherwise stay.
    key.clear();
    para = 0;
    allId.clear();
    itemId = work->integer("itemId");
    // No item means no work: the queue is left with an empty key, and no controller is told.
    if (itemId == 0) return;

    auto keyOfBuilding = [&](auto* controller) { return std::to_string(controller->getBuildKey(itemId, work->integer("pos"))); };
    switch (type) {
        case QueueType::Building:
        case QueueType::Building2:
        case QueueType::VillageBuilding:
            key = keyOfBuilding(FunBuildController::getInstance());
            FunBuildController::getInstance()->pushBuildQueue(work);
            break;
        case QueueType::DragonBuilding:
            // Without a position no key can be formed, so the key stays empty while itemId is
            // kept.
            if (!work->has("pos")) break;
            key = keyOfBuilding(DragonBuildingController::getInstance());
            DragonBuildingController::getInstance()->pushBuildQueue(work);
            break;
        case QueueType::Forging:
            key = QueueController::getKey(itemId, type);
            work->readIfPresent("cost", EquipmentController::getInstance()->forgeCost);
            break;
        case QueueType::Crafting1:
        case QueueType::Crafting2:
        case QueueType::Crafting3:
            logDebug("add create mate queue data!");
            // Crafting queues take the same key and the same extra members as the material queue.
            [[fallthrough]];
        case QueueType::Material:
            key = QueueController::getKey(itemId, type);
            readAll(work, {{"para", para}, {"allId", allId}});
            break;
        default:
            // The range goes by the numeric values of the types, so renumbering them changes which
            // queues get a key here. March is excluded by name; types that fail the test keep the
            // empty key.
            if (type >= QueueType::Training && type <= QueueType::Training4 && type != QueueType::March)
                key = QueueController::getKey(itemId, type);
    }
}

double QueueInfo::getTime() const {
    // Marches are measured by the world controller's time and other queues by the game clock, so
    // remaining time has to be worked out with this method and not with one fixed clock.
    bool isMarch = type == QueueType::March || type == QueueType::CrossMarch;
    return isMarch ? WorldController::getInstance()->getTime() : double(GlobalData::shared()->getWorldTime());
}

bool QueueInfo::isBuilding() const {
    return type == QueueType::Building || type == QueueType::Building2 || type == QueueType::VillageBuilding ||
           type == QueueType::DragonBuilding;
}

// Lower numbers are for earlier places, but types without a case, such as Building2 and the
// crafting queues, share 0. The number 7 is not given out.
int CCCommonUtils::getQueueSortByType(int type) {
    switch (type) {
        case QueueType::Building: return 1;
        case QueueType::March:
        case QueueType::CrossMarch: return 2;
        case QueueType::Research: return 3;
        case QueueType::Training: return 4;
        case QueueType::Healing: return 5;
        case QueueType::Affairs: return 6;
        case QueueType::Fort: return 8;
        case QueueType::Affairs2: return 9;
        case QueueType::Training2: return 10;
        case QueueType::Training3: return 11;
        case QueueType::Training4: return 12;
        case QueueType::Forging: return 13;
        case QueueType::Material: return 14;
        case QueueType::VillageBuilding: return 15;
        default: return 0;
    }
}

int CCCommonUtils::getQueueTypeByBuildType(int buildingType) {
    constexpr int dragonNest = 450000, dragonHatchery = 451000;
    switch (buildingType) {
        case BuildingType::InfantryCamp: return QueueType::Training;
        case BuildingType::CavalryCamp: return QueueType::Training2;
        case BuildingType::ArcheryCamp: return QueueType::Training3;
        case BuildingType::SiegeCamp: return QueueType::Training4;
        case BuildingType::Forts: return QueueType::Fort;
        case BuildingType::Hospital: return QueueType::Healing;
        case BuildingType::Research: return QueueType::Research;
        case BuildingType::Forge: return QueueType::Forging;
        case BuildingType::MaterialWorkshop: return QueueType::Material;
        case BuildingType::TradingPost: return QueueType::Crafting1;
        case BuildingType::Alchemist: return QueueType::Crafting2;
        case BuildingType::Workshop: return QueueType::Crafting3;
        case dragonNest: return QueueType::DragonBirth;
        case dragonHatchery: return QueueType::DragonEgg;
        // Buildings without a queue give -1, which callers have to check before using the result
        // as a type.
        default: return -1;
    }
}
