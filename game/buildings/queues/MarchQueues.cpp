/*
 * Turns the state of a march into a queue entry, so that views can show marches like other timed
 * work. addMarchQueueInfo takes one of the player's own marches, lets activityOf work out type,
 * status and times on the map's clock, moves the times to the game clock and stores all in the
 * shared allQueuesInfo. activityOf splits by state, atTarget by march type and target; an empty
 * optional on that path leaves the choice to the caller's default. checkMarchStatus stands apart
 * and reads the marches directly.
 */
#include "game/buildings/queues/MarchQueues.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueLookup.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/texts/world/Marches.h"
#include "game/world/model/TileKinds.h"
#include "game/world/WorldController.h"

#include <cmath>
#include <limits>

using enum WorldCityType;

namespace {

// Marks a stay with no set end. Rounding it down or adding to it leaves it infinite, so
// BuildQueueView can still recognise it in updateTime.
constexpr double never = std::numeric_limits<double>::infinity();

/// What a march is doing, and from when to when on the map's clock.
struct MarchActivity {
    int type;
    std::string status;
    double start, end;
};

// BeingRazed and BeingMined share the value 6, which has a meaning only together with the target.
// atTarget therefore tests a super mine for mining itself and passes it to atStronghold only while
// under construction.
enum TerritoryState : int { UnderConstruction = 0, Guarded = 2, UnderRepair = 5, BeingRazed = 6, BeingMined = 6 };

MarchActivity endless(int type, const char* status) { return {type, textFor(status), mapTime(), never}; }

MarchActivity supporting(const char* status) { return endless(QueueType::Supporting, status); }

MarchActivity digging(const MarchInfo& march, int type, const char* status) {
    // A march that digs at no speed gets no end; getDigEndTime is asked only for a speed above
    // zero.
    return {type, textFor(status), march.digStartTime, march.digSpeed > 0 ? march.getDigEndTime() : never};
}

MarchActivity encamped(const MarchInfo& march) {
    // Once the finish time has passed, the same march counts as a camp without end.
    bool digsForTreasure = march.treasureMapTime > 0 && march.treasureMapFinishTime > mapTime();
    if (!digsForTreasure) return endless(QueueType::Stationed, Text::marchEncamped);
    // The duration is in seconds, the map's clock in milliseconds: 600 seconds put the start
    // 600,000 before the finish.
    double start = march.treasureMapFinishTime - march.treasureMapTime * 1000.0;
    return {QueueType::Stationed, textFor(Text::marchDigging), start, march.treasureMapFinishTime};
}

MarchActivity onTerritory(const MarchInfo& march, int type, const char* status) {
    return {type, textFor(status), march.territoryStartTime, march.territoryUpdateTime};
}

std::optional<MarchActivity> atStronghold(const MarchInfo& march) {
    switch (march.territoryStat) {
        case UnderConstruction: return onTerritory(march, QueueType::BuildingTerritory, Text::stateBuilding);
        case Guarded: return endless(QueueType::GuardingTerritory, Text::stateGuarding);
        case UnderRepair: return onTerritory(march, QueueType::RepairingTerritory, Text::stateRepairing);
        case BeingRazed: return onTerritory(march, QueueType::RazingTerritory, Text::stateRazing);
        // Empty for other states: inRally then reports a stationed march, while activityOf falls
        // back to its way.
        default: return std::nullopt;
    }
}

MarchActivity inRally(const MarchInfo& march) {
    // Until the start time the rally is still gathering, so its departure is the end of this
    // queue.
    if (march.startTime > mapTime()) return {QueueType::Rallying, textFor(Text::marchRallying), march.tct, march.startTime};
    return (isStronghold(march.targetType) ? atStronghold(march) : std::nullopt).value_or(supporting(Text::marchStationed));
}

std::optional<MarchActivity> atTarget(const MarchInfo& march) {
    // Rallies are split off before the target is looked at, since they may not have left yet.
    if (march.marchType == MethodRallyStart || march.marchType == MethodRallyJoin) return inRally(march);
    switch (march.targetType) {
        case ResourcePoint: return digging(march, QueueType::Gathering, Text::stateGathering);
        case Village:
            if (march.marchType == MethodReinforce) return supporting(Text::marchReinforcing);
            return endless(QueueType::AtVillage, march.marchType == MethodType11 ? Text::stateGuarding : Text::marchCollecting);
        case AllianceFortress:
        case AllianceBanner: return atStronghold(march);
        case AllianceSuperMine:
            if (march.territoryStat == BeingMined) return digging(march, QueueType::AtSuperMine, Text::marchCollecting);
            [[fallthrough]];
        case AllianceTower:
        // Of these buildings only the construction has an activity; a super mine that is not being
        // mined comes here as well.
        case AllianceWarehouse: return march.territoryStat == UnderConstruction ? atStronghold(march) : std::nullopt;
        case Relic:
            return MarchActivity{QueueType::Exploring, textFor(Text::marchExploring), march.exploreStart, march.exploreEnd};
        case FishingGround: return MarchActivity{QueueType::Fishing, textFor(Text::marchFishing), march.fishStart, march.fishEnd};
        case PlayerCity: return supporting(Text::marchReinforcing);
        case Trebuchet:
        case Throne:
        case ZodiacBuilding: return endless(QueueType::Stationed, Text::marchStationed);
        default: return encamped(march);
    }
}

MarchActivity activityOf(const MarchInfo& march) {
    // The default, with an empty status. It stays as it is for a march at a target without a known
    // activity, and for states not tested below.
    MarchActivity way{QueueType::March, "", march.startTime, march.endTime};
    if (march.stateType == MarchState::Staying) return atTarget(march).value_or(way);
    if (march.stateType == MarchState::Outbound) {
        auto target = world().getPointIn(march.serverId, march.targetIndex);
        way.status = textFor(Text::marchingToPlace, std::to_string(int(target.x)), std::to_string(int(target.y)));
    } else if (march.stateType == MarchState::Returning) {
        way.status = textFor(Text::marchReturning);
        // The separate type tells addMarchQueueInfo to note which village was left.
        if (march.marchType == MethodVillageCollect || march.marchType == MethodType11) way.type = QueueType::LeavingVillage;
    }
    return way;
}

/// A moment of the map's clock on the game clock. The map's clock may have been corrected since the log-in: the whole seconds
/// that are left count.
double onGameClock(double moment) { return gameTime() + std::floor(secondsUntil(moment)); }

}  // namespace

void MarchQueues::addMarchQueueInfo(const std::string& uuid) {
    auto* march = world().findMarch(uuid);
    if (!march || !march->isOwn()) return;
    auto activity = activityOf(*march);
    int id = getMarchQueueQid(uuid);
    // Creates the entry or overwrites it in place. The fields below are replaced on each call, but
    // itemId keeps its old value unless a village is found.
    auto& queue = state().allQueuesInfo[id];
    queue.qid = id;
    queue.uuid = uuid;
    queue.type = activity.type;
    queue.key = activity.status;
    queue.startTime = onGameClock(activity.start);
    // A lost march ends at 0, a moment long past, so no time is left on it.
    queue.updateTime = march->isLost ? 0 : onGameClock(activity.end);
    if (queue.type == QueueType::LeavingVillage) {
        if (auto* village = city().getVillageByWorldPoint(march->startIndex)) queue.itemId = village->itemId;
    }
    // Posted once the entry is filled, so that listeners read the new values. It comes with every
    // update, also while the march goes on.
    post(News::workEnded);
}

int MarchQueues::getMarchQueueQid(const std::string& uuid) {
    // Every march that is seen takes a tag: in a long game they would run into the ids of the other queues.
    constexpr int idsOfMarches = 1000, beyondAllQueues = 100'000;
    auto* march = world().findMarch(uuid);
    int tag = march ? march->marchTag : 0;
    // Tag 999 gives the base id plus 999, tag 1000 the base plus 101,000. A march that is not
    // found has tag 0 and gets the base id itself.
    return QueueLookup::getQID(QueueType::March) + tag + (tag < idsOfMarches ? 0 : beyondAllQueues);
}

bool MarchQueues::checkMarchStatus() {
    return std::ranges::any_of(world().marches, [](auto& entry) {
        auto& march = entry.second;
        auto target = march.targetType;
        auto kind = march.marchType;
        // The target outweighs the kind: a normal march to a resource point does not count, one to
        // a city does.
        bool isPeaceful = target == ResourcePoint || target == Relic || target == WildMonster || target == FishingGround;
        bool isWarlike = kind == MethodNormal || kind == MethodScout || kind == MethodRallyStart || kind == MethodRallyJoin;
        // The march counts while its end time lies ahead. Its state is not looked at, so a way
        // home counts like a way out.
        return march.isOwn() && !isPeaceful && isWarlike && march.endTime > mapTime();
    });
}
