#include "game/models/city/QueueInfo.h"

#include "game/common/Queues.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/Fields.h"

using namespace engine;

namespace {

/// Whether a kind of queue makes items, of which others may wait their turn.
bool isMaking(int type) { return type == QueueType::Material || (type >= QueueType::Crafting1 && type <= QueueType::Crafting3); }

}  // namespace

QueueInfo::QueueInfo(const Dictionary* data) {
    readAll(data, {{"qid", small(qid)}, {"type", small(type)}, {"uuid", uuid}});
    qid += getQID(type);
    refresh(data);
}

void QueueInfo::refresh(const Dictionary* data) {
    double rentedUntil = 0;
    readAll(data,
            {{"endTime", gameClock(rentedUntil)}, {"updateTime", gameClock(updateTime)}, {"startTime", gameClock(startTime)}});
    if (rentedUntil > 0) endTime = rentedUntil;
    if (data->has("isHelped")) canHelp = data->integer("isHelped") == 0;
    if (auto* work = data->as<Dictionary>("itemObj")) takeWork(work);
}

void QueueInfo::takeWork(const Dictionary* work) {
    readAll(work, {{"itemId", small(itemId)}});
    key = keyOf(work);
    para = 0;
    allId.clear();
    if (isMaking(type) && itemId != 0) readAll(work, {{"para", para}, {"allId", allId}});
}

/// What names the work; empty for none. Work that is under way need not name an item: a hospital heals many kinds of soldiers.
std::string QueueInfo::keyOf(const Dictionary* work) const {
    if (!isBuilding()) return itemId != 0 || updateTime > 0 ? getKey(itemId, type) : "";
    bool isPlaced = itemId != 0 && (type != QueueType::DragonBuilding || work->has("pos"));
    return isPlaced ? std::to_string(FunBuildInfo::keyOf(itemId, work->integer("pos"))) : std::string();
}

int QueueInfo::getQID(int type) { return CCCommonUtils::getQueueSortByType(type) * 1000 + type * 100 + 100; }

std::string QueueInfo::getKey(int itemId, int type) { return std::to_string(int64_t(itemId) * 100 + type); }

bool QueueInfo::isBuilding() const {
    return type == QueueType::Building || type == QueueType::Building2 || type == QueueType::VillageBuilding ||
           type == QueueType::DragonBuilding;
}
