#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/lord/GeneralManager.h"
#include "game/models/lord/GeneralStatus.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/world/Marches.h"
#include "game/ui/hints/Hints.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/TimeUpMarchProcesser.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr int mostNewSprites = 20;       // in one frame
constexpr double homecomingDelay = 100;  // all three in milliseconds
constexpr double knightsDelay = 6000;
constexpr double waitForServer = 10'000;

struct Notice {
    const char *title, *message;
};
constexpr Notice armyIsBack{Text::troopsAreBack, Text::troopsReturnedToCity};

/// By what they were out for, whatever the target was.
std::optional<Notice> noticeOfErrand(MarchMethodType errand) {
    switch (errand) {
        case MethodScout: return Notice{Text::scoutsAreBack, Text::scoutsReturnedToCity};
        case MethodResourceHelp:
        case MethodWarehouse: return Notice{Text::caravanIsBack, Text::peopleReturnedToCity};
        case MethodReinforce: return Notice{Text::reinforcementsAreBack, Text::peopleReturnedToCity};
        default: return std::nullopt;
    }
}

std::optional<Notice> noticeOfReturn(const MarchInfo& march) {
    if (auto notice = noticeOfErrand(march.marchType)) return notice;
    switch (march.targetType) {
        case PlayerCity:
        case Village: return march.isLost ? std::nullopt : std::optional(armyIsBack);
        case OccupiedTile:
        case Relic:
        case WildMonster:
        case ActivityBoss:
        case Throne:
        case ZodiacBuilding:
        case Trebuchet:
        case WelfareTown: return armyIsBack;
        case AllianceFortress:
        case AllianceSuperMine:
        case AllianceTower:
        case AllianceWarehouse:
        case AllianceBanner:
            return march.targetIndex == world().getOwnCityIndex() ? armyIsBack
                                                                  : Notice{Text::troopsArrived, Text::troopsReachedTarget};
        case ResourcePoint: return Notice{Text::gatherersAreBack, Text::troopsReturnedToCity};
        case FishingGround: return Notice{Text::fishersAreBack, Text::troopsReturnedToCity};
        default: return std::nullopt;
    }
}

/// Hides a member of a rally in its leader's army. He has fought when that has, and does not begin anew then.
void hideInArmyOfLeader(MarchInfo& march, WorldMapView& view) {
    if (march.displayState == MarchDisplay::Fighting) march.displayState = MarchDisplay::Placed;
    view.removeMarchNode(march.marchTag);
}

void welcomeHome(const MarchInfo& march) {
    bool isStaged = march.uuid == "1" || march.uuid == "2" || march.uuid == "3";
    if (isStaged || march.marchType == MethodVillageCollect) return;
    WorldMarches::updateTroop(march.uuid);
    if (auto notice = noticeOfReturn(march))
        CCCommonUtils::flyNews("icon_xingjun_qizhi.png", textFor(notice->title), textFor(notice->message, player().name));
}

bool turnsOnArrival(const MarchInfo& march) {
    auto kind = march.marchType;
    if (kind == MethodNormal) return march.targetType == PlayerCity || march.targetType == Village;
    return kind == MethodScout || kind == MethodResourceHelp || kind == MethodMonster || kind == MethodWarehouse;
}

/// Whether the player has just come back, and what has become of his armies is on its way to him.
bool isTruthUnderWay() { return state().pauseTime != 0 || transport().isOpen("login.init"); }

/// When a march turns back by itself; nothing for one that stays until it is told.
std::optional<double> turningTimeOf(const MarchInfo& march) {
    if (march.stateType == MarchState::Outbound && turnsOnArrival(march)) return march.endTime;
    if (march.stateType != MarchState::Staying) return std::nullopt;
    double end = march.targetType == Relic ? march.exploreEnd : march.targetType == FishingGround ? march.fishEnd : 0;
    return end > 0 ? std::optional(end) : std::nullopt;
}

/// Generals who have come home take the free places on the wall, the weakest first.
void freeGenerals(const Array* uids) {
    auto& known = state().generals;
    std::multimap<int, std::string> byPower;
    for (size_t i = 0; i < uids->size(); ++i) {
        auto uid = uids->text(i);
        auto* general = findIn(known, uid);
        if (!general) continue;
        general->status = GeneralStatus::Idle;
        byPower.emplace(general->getPower(), uid);
    }
    auto next = byPower.begin();
    for (auto& [slot, uid] : generals().defenceSlots)
        if (uid.empty() && next != byPower.end()) uid = (next++)->second;
}

}  // namespace

void WorldMarches::superviseMarches(WorldMapView* view, float seconds) {
    // Whoever is on his way home holds no tile any more, whichever news has turned him back.
    std::erase_if(marchAtTile, [this](auto& held) {
        auto* march = findMarch(held.second);
        return march && march->stateType == MarchState::Returning;
    });

    double now = mapTime();
    int newSprites = 0;
    std::vector<std::string> ended;
    for (auto& [uuid, march] : marches) {
        if (march.uuid.empty()) continue;
        if (view && isShownByLeader(march)) hideInArmyOfLeader(march, *view);
        else if (view && newSprites < mostNewSprites && view->updateMarchTarget(march, now, seconds)) ++newSprites;
        if (checkOverTimeMarch(march, seconds)) ended.push_back(uuid);
        else TimeUpMarchProcesser::getInstance()->check(march);
    }
    for (auto& uuid : ended) endMarch(uuid, view, seconds);
}

/// A rally goes out as one army, its leader's, and its members part when the fight is over. That news may not come: nobody is
/// hidden for longer than the way out takes.
bool WorldMarches::isShownByLeader(const MarchInfo& march) {
    if (march.marchType != MethodRallyStart || march.uuid == march.team) return false;
    auto* leader = findMarch(march.team);
    if (!leader) return false;
    return leader->stateType == MarchState::Outbound ? mapTime() < leader->endTime : leader->isInBattle();
}

void WorldMarches::endMarch(const std::string& uuid, WorldMapView* view, float seconds) {
    auto* march = findMarch(uuid);
    if (!march) return;
    logDebug("logInfo===========================deleteMarchUid    {}", uuid);
    logDebug("logInfo===========================deleteMarchTag    {}", march->marchTag);
    march->displayState = MarchDisplay::Moving;
    if (view) view->updateMarchTarget(*march, mapTime(), seconds);

    bool isOwn = march->isOwn();
    int queue = queues().getMarchQueueQid(uuid);
    marches.erase(uuid);
    if (!isOwn) return;
    state().allQueuesInfo.erase(queue);
    TimeUpMarchProcesser::getInstance()->addTimeUpMarch(uuid);
    post(News::workEnded);
}

bool WorldMarches::checkOverTimeMarch(MarchInfo& march, float seconds) {
    double now = mapTime();
    if (march.marchType == MethodType8 && march.ownerType == Relation::Other) return now - knightsDelay > march.endTime;
    if (march.stateType == MarchState::Returning) {
        bool isHome = now + seconds - homecomingDelay > march.endTime;  // `seconds` is next to nothing here
        if (isHome && march.isOwn()) welcomeHome(march);
        return isHome;
    }
    auto turning = turningTimeOf(march);
    if (march.isOwn() && turning && now - waitForServer > *turning && !isTruthUnderWay()) {
        march.turnBack(*turning, MarchRoutes::getMarchTime(march));
        queues().addMarchQueueInfo(march.uuid);
    }
    return false;
}

void WorldMarches::updateTroop(const std::string& uuid) { (new WorldResourceUpdateCommand(uuid))->sendAndRelease(); }

void WorldMarches::onTroopBack(const Dictionary* params) {
    if (auto* soldiers = params->as<Array>("soldiers")) {
        countSoldiersAtHome(soldiers);
        post(News::troopsCameHome);
    }
    freeGenerals(params->array("generals"));
    player().readGold(params, "gold");
}
