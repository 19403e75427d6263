/*
 * Finds and changes the records of the city's buildings or the dragons', which live in the global
 * state. An object here holds no records, only pointers to members that say which two maps to use,
 * and the name of a table of places. Most look-ups answer with a key, and 0 means none. speedUp
 * changes a record before the server has answered and passes along a callback that takes the
 * change back, whereas beginWork, finishAtOnce and beginDemolition work from a reply.
 */
#include "game/buildings/KeptBuildings.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/dialogs/GoldCheck.h"

#include <algorithm>
#include <ranges>

using namespace engine;

namespace {

/// The key of the first of the highest buildings that fit; 0 for none.
template <class Fits>
int highestThat(KeptBuildings::Records& buildings, Fits fits) {
    auto fitting = buildings | std::views::filter([&](auto& entry) { return fits(entry.second); });
    // max_element keeps the first of equals, and the map runs by rising key. Levels 3, 5 and 5
    // under the keys 10, 20 and 30 give 20.
    auto highest = std::ranges::max_element(fitting, {}, [](auto& entry) { return entry.second.level; });
    return highest == fitting.end() ? 0 : highest->first;
}

}  // namespace

const KeptBuildings& KeptBuildings::ofCity() {
    static const KeptBuildings ours(&GlobalData::imperialInfo, &GlobalData::buildingsInSetUp, "position");
    return ours;
}

const KeptBuildings& KeptBuildings::ofDragons() {
    static const KeptBuildings theirs(&GlobalData::dragonBuildings, &GlobalData::dragonBuildingsInSetUp, "dragon_postition");
    return theirs;
}

int KeptBuildings::highest(int type) const {
    return highestThat(buildings(), [=](auto& building) { return building.type == type && !building.pendingUpdate; });
}

// The level is a minimum: a building of level 7 satisfies a request for level 5.
bool KeptBuildings::hasUsable(int type, int level) const {
    return std::ranges::any_of(buildings(), [=](auto& entry) {
        auto& building = entry.second;
        return building.type == type && building.level >= level && building.isUsable() && !building.pendingUpdate;
    });
}

int KeptBuildings::highestWithoutBoost(int type) const {
    // The time is read once for the whole search. A boost must lie in the past: one that ends at
    // 100 still counts at 100 and no more at 101.
    return highestThat(buildings(), [=, now = gameTime()](auto& building) {
        return building.type == type && building.state == BuildingState::Idle && building.effectTime < now;
    });
}

int KeptBuildings::standingAt(int pos) const {
    // Records without a uuid or with a key of 0 or less are passed over, so an entry merely
    // present at the place is not enough.
    for (auto& [key, building] : buildings())
        if (building.pos == pos && key > 0 && !building.uuid.empty()) return key;
    return 0;
}

// Expects a uuid that is not empty, since an empty one would match a record that has none.
int KeptBuildings::keyOf(const std::string& uuid) const {
    auto found = std::ranges::find_if(buildings(), [&](auto& entry) { return entry.second.uuid == uuid; });
    return found == buildings().end() ? 0 : found->first;
}

std::map<int, TileInfo> KeptBuildings::places() const {
    std::map<int, TileInfo> places;
    // If two rows name the same position, the later one stays.
    for (auto* row : recordsOf(groupFor(m_placesTable))) places[row->integer("position")] = TileInfo(row);
    return places;
}

std::string KeptBuildings::typesAt(int pos) const {
    for (auto* row : recordsOf(groupFor(m_placesTable)))
        if (row->integer("position") == pos) return row->text("building");
    return {};
}

// All the checks come before the first change, so a return of false leaves the building, the items
// and the queue untouched.
bool KeptBuildings::speedUp(int key, std::string_view itemId, int64_t gold, int count, Callback* onRefused) const {
    auto* building = findIn(buildings(), key);
    auto* queue = queues().findWorkOn(key);
    if (!building || !queue) return false;
    int done = BuildingWork::stateWhenDone(*building);
    // If finishing would not change the state, there is no work to speed up. Gold is checked last,
    // and only then can the player be told of a lack of it.
    if (done == building->state || tellIfTooLittleGold(gold)) return false;
    auto* item = itemId.empty() ? nullptr : &tools().getToolInfoById(intOf(itemId));
    // An item is used at least once, so a count of 0 becomes 1. Paying in gold uses none.
    count = item ? std::max(count, 1) : 0;
    if (item && item->getCNT() < count) {
        BuildingWork::tell(Text::notEnoughItems);
        return false;
    }

    // Has to come before the changes below, because it copies the record as it stands.
    auto* takeBack = undoing(key, onRefused);
    if (item) {
        item->setCNT(item->getCNT() - count);
        // Two items of 300 seconds move an end at 1000 to 400.
        building->workEndTime -= double(item->getSpeedUpSeconds() * count);
    }
    // Gold ends the work in any case. Items do so only when the new end has been reached: an end
    // at 400 is done at 450 but not at 350.
    bool isDone = !item || building->workEndTime <= gameTime();
    if (isDone) building->state = done;
    queues().startCCDQueue(queue->qid, {.itemId = std::string(itemId),
                                        .itemCount = count,
                                        .gold = int(gold),
                                        .purpose = SpeedUpFor::Need,
                                        .endsWork = isDone,
                                        .mark = fmt::format("{}:{}", key, building->level),
                                        .onRefused = takeBack});
    return true;
}

/// Puts a building back as it is now, also one that has been torn down since.
Callback* KeptBuildings::undoing(int key, Callback* andThen) const {
    auto* known = findIn(nextLevels(), key);
    // Copied, because the entry may have changed or gone by the time the server refuses. If there
    // was none, whatever stands there by then is left alone.
    auto next = known ? std::optional(*known) : std::nullopt;
    // The building must exist, since at() throws otherwise. The record is captured by value, and
    // `then` keeps hold of the caller's callback until the answer comes.
    return Callback::create(nullptr, [=, this, building = buildings().at(key), then = CCSafeObject(andThen)](Object*) {
        buildings()[key] = building;
        if (next) nextLevels()[key] = *next;
        then->run();
    });
}

// The queue's key is the building's key. The news goes out and the key is returned even when no
// building has it.
int KeptBuildings::beginWork(const Dictionary* reply) const {
    int key = intOf(queues().addQueueInfo(reply));
    if (auto* building = findIn(buildings(), key)) {
        readAll(reply, {{"updateTime", gameClock(building->workEndTime)}});
        if (building->state == BuildingState::Idle) building->state = BuildingState::Upgrading;  // as fresh data have left it
        building->isTimeBarPending = false;
        auto* next = findIn(nextLevels(), key);
        // The uuid of the next level is taken over only if there is one, so a known uuid is never
        // replaced by an empty one.
        if (next && !next->uuid.empty()) building->uuid = next->uuid;
    }
    post(News::buildingTimeChanged, IntValue::create(key));
    return key;
}

// No queue is involved here, so the key is worked out from the item and place in the reply. The
// next level is stored even if the building is not found.
int KeptBuildings::finishAtOnce(const Dictionary* reply, int done) const {
    int key = FunBuildController::getBuildKey(reply->integer("itemId"), reply->integer("pos"));
    BuildingWork::keepNextLevel(nextLevels(), reply);
    if (auto* building = findIn(buildings(), key)) {
        building->state = done;
        // An end at the present moment leaves no time to run.
        building->workEndTime = gameTime();
        building->isTimeBarPending = false;
        reply->readIfPresent("uuid", building->uuid);
    }
    return key;
}

void KeptBuildings::beginDemolition(const Dictionary* reply, const std::string& uuid) const {
    auto* building = findIn(buildings(), keyOf(uuid));
    // For an unknown uuid no queue is added and no news is posted.
    if (!building) return;
    int key = building->itemId;
    // Passes the building's key along, where beginWork takes the key from what addQueueInfo
    // returns.
    queues().addQueueInfo(reply, key);
    nextLevels()[key] = {};  // nothing will be left of the building
    building->state = BuildingState::Demolishing;
    readAll(reply, {{"updateTime", gameClock(building->workEndTime)}});
    post(News::buildingTimeChanged, IntValue::create(key));
}

// Reads state() at each call, so the shared objects never hold on to a map themselves.
KeptBuildings::Records& KeptBuildings::buildings() const { return state().*m_buildings; }
KeptBuildings::Records& KeptBuildings::nextLevels() const { return state().*m_nextLevels; }
