/*
 * Keeps the records of marches in step with the pushes about them and passes the results on to
 * tiles, queues, banners and the map view. A push finds its march by "uuid"; WorldMarchPush makes
 * the record if there is none, while the others here that change a known march leave an unknown
 * one alone or, after a defeat, only settle its accounts. Own marches get further steps that those
 * of other players skip, such as banners and queue entries.
 */
#include "game/world/pushes/MarchPushes.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/status/CityShield.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/WorldNews.h"
#include "game/troops/TroopsController.h"
#include "game/ui/hints/Hints.h"
#include "game/world/MapUpdates.h"
#include "game/world/marches/MarchCourse.h"
#include "game/world/model/TileKinds.h"
#include "game/world/News.h"
#include "game/world/pushes/MarchNews.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr double guessedWayHome = 10'000;  // in milliseconds
// It must be above 1, for isShieldDrawn takes anything above 1 as a shield that is still on the
// map.
constexpr double protectionJustEnded = 2;  // long past, but the map has yet to take the shield away

bool isOrdinary(const MarchInfo& march) { return march.marchType == MethodNormal || march.marchType == MethodType11; }

void leaveTile(MarchInfo& march) {
    march.displayState = MarchDisplay::Leaves;
    // Searches by march rather than by tile, so it works whether or not start and target have
    // already been exchanged for the way home.
    std::erase_if(world().marchAtTile, [&](auto& held) { return held.second == march.uuid; });
}

void handOnChange(const MarchInfo& march) {
    if (!march.isOwn()) return;
    auto uuid = march.uuid;
    queues().addMarchQueueInfo(uuid);
    post(News::marchChanged, boxed(uuid));
}

/// Takes the push into a march's record. Its statuses and the time of its digging come with other pushes.
void readMarch(MarchInfo& march, const Dictionary* params) {
    // Both values are put aside before the record is read again and are put back afterwards.
    auto statuses = march.effectStatus;
    int diggingTime = march.treasureMapTime;
    march.read(params);
    march.effectStatus.merge(statuses);
    march.treasureMapTime = diggingTime;
    readAll(params,
            {{"officer", march.officer}, {"guardian", march.guardian}, {"treasureFinishTime", march.treasureMapFinishTime}});
    march.serverId = ownKingdom();
    march.needRedraw = true;
    // A tag of 0 stands for none, so a march that has one after the reading keeps it.
    if (march.marchTag == 0) march.marchTag = world().getMarchTag();
    logDebug("logInfo:--------------worldmarchPush------------uuid----------------------{}", march.uuid);
    logDebug("logInfo:--------------worldmarchPush------------marchTag----------------------{}", march.marchTag);
}

// Errands that are not listed end without a banner.
void showErrandDone(const MarchInfo& march) {
    switch (march.marchType) {
        case MethodScout: return showMarchHint(MarchHint::ScoutsArrived);
        case MethodResourceHelp:
        case MethodWarehouse: return showMarchHint(MarchHint::CaravanArrived);
        case MethodRallyJoin: return showMarchHint(MarchHint::HelpArrived);
        default: return;
    }
}

/// Forgets the findings: the next trip begins with nothing found.
void forgetFindings(const MarchInfo& march) {
    if (march.isOwn() && march.targetType == Relic) world().forgetExploration();
    if (march.isOwn() && march.marchType == MethodFishing) world().fishingResults.clear();
}

void turnHome(MarchInfo& march, bool isTargetEmpty) {
    auto target = march.targetType;
    // Only ordinary marches get a display here, and it depends on whether they have used up the
    // tile. They do not give up their entry in `marchAtTile` at this point, unlike the targets
    // below.
    if (isAmong(target, {ResourcePoint, Village}) && isOrdinary(march))
        march.displayState = isTargetEmpty ? MarchDisplay::Exhausts : MarchDisplay::Leaves;
    if (isAmong(target, {Relic, FishingGround, ZodiacBuilding}) || isAllianceBuilding(target)) leaveTile(march);
    forgetFindings(march);
    if (target == PlayerCity && march.isOwn()) showErrandDone(march);
}

/// Ends the attacker's protection.
void endProtection(const MarchInfo& march) {
    world().playerTiles[march.owner].protectEndTime = protectionJustEnded;
    if (march.isOwn()) endCityShield();
}

bool isShieldDrawn() { return world().holderOf(player().name).protectEndTime > 1; }

/// Corrects the map's clock. A march starts when it is pushed: a few seconds of difference are the clock's, more are the march's
/// own.
void correctClock(double startTime) {
    // With the clock at 50'000, a start at 53'200 differs by 3'200 and sets the clock to 53'200. A
    // start at 50'400 is too near to matter, and one at 70'000 is too far off to be the clock's
    // error.
    double difference = std::trunc(std::abs(mapTime() - startTime));
    if (difference > 1000 && difference < 10'000) world().resetTime(startTime);
}

/// What becomes of a building's state when its last march leaves.
int stateWithoutMarch(WorldCityType kind, int state) {
    using enum AllianceBuildingRef::State;
    // The order of the checks counts. A rising building of any kind becomes unfinished; after that
    // the mine changes only when falling, and other kinds that are no strongholds keep their
    // state. A stronghold is empty after being manned, and damaged after mending or falling.
    if (state == Rising) return Unfinished;
    if (kind == AllianceSuperMine) return state == Falling ? Empty : state;
    if (!isStronghold(kind)) return state;
    return state == Manned ? Empty : state == Mending || state == Falling ? Damaged : state;
}

void showBuildingLeft(int index, WorldCityType kind) {
    auto* tile = findTileAtHome(index);
    auto* view = WorldMapView::instance();
    // The tile may by now hold something else, so its kind is compared before its building is
    // read.
    if (!view || !tile || tile->cityType != kind) return;
    int state = tile->getAllianceBuilding(kind)->state;
    // The state is worked out ahead only while the area has no owner on record; otherwise the view
    // gets the state as it stands.
    view->onRefreshAAreaBuilding(index, tile->areaOwner.uid.empty() ? stateWithoutMarch(kind, state) : state, kind);
}

// Targets that are not listed give no banner after a lost fight.
void showDefeat(const MarchInfo& march) {
    switch (march.targetType) {
        case PlayerCity:
        case AllianceFortress:
        case AllianceBanner:
        case OccupiedTile:
        case ResourcePoint:
        case Relic:
        case WildMonster:
        case ActivityBoss:
        case Village:
        case FishingGround: return showMarchHint(MarchHint::Arrived);
        default: return;
    }
}

}  // namespace

void WorldMarchPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Without this check, a push that lacks a uuid would make a record under an empty key.
    if (params->text("uuid").empty()) return;
    params->readIfPresent("shieldReleaseTime", state().shieldReleaseTime);

    // A known march keeps its record, and with it the statuses and digging time that readMarch
    // carries over. `isNew` is needed further down.
    auto [entry, isNew] = world().marches.try_emplace(params->text("uuid"));
    auto& march = entry->second;
    readMarch(march, params);
    correctClock(march.startTime);
    if (auto* view = WorldMapView::instance(); view && march.updateTime > 0) view->updateSelfVillage();
    if (march.stateType == MarchState::Outbound) world().bindToTile(march);
    // Only the presence of "empty" counts, not its value.
    if (march.stateType == MarchState::Returning) turnHome(march, params->has("empty"));
    // Has to come before the own march's check of the shield: it leaves a time of 2, which still
    // counts as drawn and so brings the fetch that removes it.
    if (params->has("prt")) endProtection(march);
    if (march.isOwn()) {
        if (isNew) troops().retSaveBattle();
        if (march.stateType == MarchState::Outbound && isOrdinary(march) && isShieldDrawn()) refetchMap();
        // Comes last, so that queues and listeners find the finished record.
        handOnChange(march);
    }
}

void WorldMarchAddPush::handleResponse(Dictionary* message) {
    // initMarchInfo takes a list, so the single march is wrapped in one.
    auto* list = Array::create();
    list->add(message->dictionary("params"));
    world().initMarchInfo(list);
}

void WorldMarchDeletePush::handleResponse(Dictionary* message) {
    auto* march = world().findMarch(message->dictionary("params")->text("uuid"));
    if (!march) return;
    // The record is not erased here. It becomes a march on its way home whose end, 0, is long
    // past.
    march->stateType = MarchState::Returning;
    march->endTime = 0;
}

void WorldMarchCompetePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto place = " (" + placeText(params->integer("targetPoint")) + ") ";
    CCCommonUtils::tellInDialog(textFor(Text::rivalMarchesThereToo, params->text("userName"), place));
}

void WorldMarchCancelPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto* march = world().findMarch(params->text("uuid"));
    if (!march) return;
    // Must be noted before sendHome, which sets the state to returning.
    bool heldTarget = march->stateType == MarchState::Staying;
    sendHome(*march, params);
    // Replaces whatever sendHome took from "mt" by the time between start and end.
    march->marchTime = march->endTime - march->startTime;
    march->needRedraw = true;

    auto target = march->targetType;
    if (heldTarget && isAmong(target, {OccupiedTile, ResourcePoint, Relic, Village, FishingGround})) leaveTile(*march);
    if (heldTarget && isAllianceBuilding(target)) {
        leaveTile(*march);
        // The march now starts from the tile it has left, so `startIndex` is the place of the
        // building.
        showBuildingLeft(march->startIndex, target);
    }
    forgetFindings(*march);
    handOnChange(*march);
}

void WorldMarchSpeedUpPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto* march = world().findMarch(params->text("uuid"));
    if (!march) return;
    // Only the end moves; start and `marchTime` stay as they were.
    march->endTime = params->number("et");
    march->needRedraw = true;
    march->parseMarchTime(params->array("mt2"));
    handOnChange(*march);
}

void WorldTowerPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    if (auto* march = world().findMarch(params->text("uuid"))) march->readStatuses(params);
}

void WorldMarchLosePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto* march = world().findMarch(params->text("uuid"));
    // The march may be gone from the records already, but its rewards and stamina still have to be
    // counted.
    if (!march) return settleLateAccounts(params);
    sendHome(*march, params);
    // The guess has to come before waitForFight, which would turn the 0 into 2'000 and hide that
    // the end is missing. At a map time of 100'000 the march ends at 110'000, and at 112'000 after
    // the pause.
    if (params->has("fight") && march->endTime == 0) {
        march->endTime = mapTime() + guessedWayHome;
        march->isLost = true;
    }
    if (params->has("fight")) waitForFight(*march);
    else march->needRedraw = true;
    MarchCourse::letKnightsVanish(*march, mapTime());
    // On the way home the start is the former target, so the monster's tile is found there. An
    // unknown tile is allowed.
    if (isMonster(march->targetType)) woundMonster(findTileOf(march->serverId, march->startIndex), params);

    if (!march->isOwn()) return;
    // A march that comes back without a fight has found nothing to do, which is a different banner
    // from that of a defeat.
    if (params->has("fight")) showDefeat(*march);
    else showMarchHint(MarchHint::InVain);
    settleAccounts(*march, params);
    queues().updateMarchQueueInfo(march->uuid);
}
