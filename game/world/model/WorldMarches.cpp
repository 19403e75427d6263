/*
 * Keeps the marches by uuid, together with a second index from tiles to the player's marches that
 * are bound to them. Lists from the server go through initMarchInfo, which refreshes or adds
 * entries, gives new ones a tag, and for the player's own also binds the tile and adds a queue. A
 * full replacement empties the player's entries first and then runs the same path. The counting
 * methods only read these maps and the queues.
 */
#include "game/world/model/WorldMarches.h"

#include "game/base/Lists.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"
#include "game/world/marches/DoubtedMarches.h"
#include "game/world/marches/TimeUpMarchProcesser.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Whether a march counts towards the player's limit. Fishermen and those who serve his villages go besides his armies, also on
/// their way there.
bool countsTowardsLimit(const MarchInfo& march) {
    if (!march.isOwn() || isAmong(march.marchType, {MethodFishing, MethodVillageCollect, MethodType11})) return false;
    auto* queue = QueueController::findQueue(queues().getMarchQueueQid(march.uuid));
    // A march without a queue still counts; only one whose queue is at a village is left out.
    return !queue || queue->type != QueueType::AtVillage;
}

void takeOffMap(MarchInfo& march, WorldMapView& view) {
    view.removeMarchNode(march.marchTag);
    // The march is marked as returning and due now before the view gets it, since
    // updateMarchTarget is handed the march itself.
    march.endTime = mapTime();
    march.displayState = MarchDisplay::Moving;
    march.stateType = MarchState::Returning;
    if (world().hasFirstTiles) view.updateMarchTarget(march, mapTime(), 0);
}

}  // namespace

MarchInfo* WorldMarches::findMarch(const std::string& uuid) { return findIn(marches, uuid); }

MarchInfo* WorldMarches::findDiggers(int index, int kingdom) {
    for (auto& [uuid, march] : marches) {
        bool isCamping = march.targetType == WorldCityType::OccupiedTile && march.targetIndex == index &&
                         march.serverId == kingdom;
        // Several armies may camp on the tile; the first whose digging ends in the future is
        // taken.
        if (isCamping && march.treasureMapFinishTime > mapTime()) return &march;
    }
    return nullptr;
}

void WorldMarches::initMarchInfo(const Array* list, int kingdom) {
    for (auto* data : recordsOf(list)) {
        auto uuid = data->text("uuid");
        if (uuid.empty()) continue;
        auto& march = marches[uuid];
        march.read(data);
        march.serverId = kingdom;
        // Tags start at 1, so 0 means none yet. A march that is already known keeps its tag.
        if (march.marchTag == 0) march.marchTag = getMarchTag();
        // Marches of others, and states outside this range, get neither a tile nor a queue.
        if (!march.isOwn() || march.stateType < MarchState::Outbound || march.stateType > MarchState::Returning) continue;

        bindToTile(march);
        if (march.stateType == MarchState::Staying) march.readStay(data);
        queues().addMarchQueueInfo(uuid);
    }
}

void WorldMarches::bindToTile(const MarchInfo& march) {
    using enum WorldCityType;
    bool holdsPlaceAhead = march.stateType == MarchState::Outbound &&
                           (march.targetType == Relic || march.targetType == FishingGround);
    // A tile holds one march, so a later one takes the place of an earlier.
    if (march.isOwn() && (holdsPlaceAhead || march.stateType == MarchState::Staying)) marchAtTile[march.targetIndex] = march.uuid;
}

void WorldMarches::replaceOwnMarches(const Array* list) {
    auto* view = WorldMapView::instance();
    for (auto& [uuid, march] : marches) {
        if (!march.isOwn()) continue;
        // This must come before the entry is emptied, because it needs the old tag and target.
        if (view) takeOffMap(march, *view);
        // Emptied rather than erased, so that initMarchInfo finds the tag again if the march is
        // still in the list.
        march = {.marchTag = march.marchTag};
    }
    marchAtTile.clear();
    removeAllQueue();
    initMarchInfo(list);
    // Entries that the list did not fill again still have no uuid: those marches are over.
    std::erase_if(marches, [](auto& entry) { return entry.second.uuid.empty(); });
}

// The counter for tags runs on, so a later march does not get a tag that was given before.
void WorldMarches::clearMarchInfo() {
    marches.clear();
    marchAtTile.clear();
    TimeUpMarchProcesser::getInstance()->clear();
}

void WorldMarches::removeAllQueue() {
    // The ids are gathered first, because removing a queue while walking the map could invalidate
    // the loop.
    std::vector<int> ids;
    for (auto& [id, queue] : state().allQueuesInfo)
        if (QueueType::isMarch(queue.type)) ids.push_back(id);
    for (int id : ids) queues().removeQueue(id);
}

// One march is allowed without any effect; an effect of 2 allows three.
int WorldMarches::getMaxMarchCount() { return int(CCCommonUtils::getEffectValueByNum(Effect::Marches)) + 1; }

int WorldMarches::getCurrentMarchCount() const {
    return int(std::ranges::count_if(marches, [](auto& entry) { return countsTowardsLimit(entry.second); }));
}

bool WorldMarches::isHasAttackMarch(WorldCityType target) const {
    return std::ranges::any_of(marchAtTile, [&](auto& held) {
        // The tile index may name a march that is no longer known, hence the check for null.
        auto* march = findIn(marches, held.second);
        return march && march->targetType == target;
    });
}

int64_t WorldMarches::getSoldierNumByPoint(int index) const {
    int64_t count = 0;
    for (auto& [uuid, march] : marches) {
        // Only marches that have arrived count, whoever they belong to; those under way to the
        // tile do not.
        if (march.targetIndex != index || march.stateType != MarchState::Staying) continue;
        for (auto& [id, soldiers] : march.soldiers) count += soldiers.total;
    }
    return count;
}

void WorldMarches::forgetOthersMarches() {
    DoubtedMarches::getInstance()->addAll();
    DoubtedMarches::getInstance()->forgetAll();
}

void WorldMarches::countSoldiersAtHome(const Array* soldiers) {
    for (auto* entry : recordsOf(soldiers)) army().refreshArmyFreeNum(entry, true);
}
