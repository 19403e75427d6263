/*
 * Writes what the server reports about cities, villages, sieges and conquests into the client's
 * state, and then lets the map or the HUD show it. Each handler works on the "params" of its
 * message, and several drop the message when a key they need is missing. A teleport takes the
 * longest path: settle updates the holder's record, the player's own places go on to settleOwnCity
 * or settleOwnVillage, and the map view follows last. The conquest handlers share two stores, the
 * player's own fallInfo and the fallInfoMap kept by uid.
 */
#include "game/world/pushes/CityPushes.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/SiegeNews.h"
#include "game/models/city/GridType.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/world/WorldNews.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// Puts the player's city on its new tile. It has left its fire and its damage behind.
void settleOwnCity(int index) {
    state().cityDefValue = CityFire::defenceOfWall();
    if (transport().countUnderWay() > 0) transport().doubtState();  // a skill that is being learned may count in it already
    state().cityDefFireTime = state().cityDefReadTime = state().lastCityDefTime = 0;
    moveOwnCity(index);
    // This reads the world's point for the own city, so it has to follow moveOwnCity.
    state().gridType = WorldGeometry::isOnRelicGround(world().ownCityPoint) ? GridType::NearThrone : GridType::FarFromThrone;
    if (auto* view = WorldMapView::instance()) view->updateSelfCityViewPoint();
}

void settleOwnVillage(int from, int to) {
    for (auto& [key, village] : state().imperialInfo) {
        // A from of 0 matches no village. Otherwise the first village on the old tile is moved and
        // the search ends: with from 500 and to 730, the one at 500 is now at 730.
        if (from == 0 || village.worldPointId != from) continue;
        village.worldPointId = to;
        // At a map time of 700, an end of 900 is cut to 700, while one of 400 stays as it is.
        village.stopFireTime = std::min(village.stopFireTime, mapTime());  // a fire ends; none is made up
        if (player().isInSelfServer()) world().tiles[to].resourceLevel = village.level;
        watchtower().forgetBoundFor(from);
        return;
    }
}

void settle(WorldCityType kind, int index, const Dictionary* params) {
    if (auto* tile = findTileAtHome(index)) params->readIfPresent("srcServer", tile->srcServer);
    bool isOwn = params->text("o") == player().name;
    auto& holder = world().playerTiles[params->text("o")];
    holder.protectEndTime = params->number("time");
    holder.fireEndTime = 0;
    // The relation is judged by the alliance id already on record, as none is read from this
    // message.
    holder.relation = relationTo(params->text("o"), holder.allianceId);
    params->readIfPresent("villageShieldTime", holder.villageProtectEndTime);
    // A city's level belongs to its holder, that of other places to the tile. The tile is written
    // only while the player is on his own server.
    if (kind == PlayerCity) {
        holder.cityIndex = index;
        readAll(params, {{"l", small(holder.level)}});
    } else if (player().isInSelfServer()) {
        readAll(params, {{"l", small(world().tiles[index].resourceLevel)}});
    }

    // What follows concerns the player's own places only. For a place that is no city, "op" gives
    // the tile it has left.
    if (!isOwn) return;
    holder.allianceShortName = ownAlliance().abbr;  // the map may not have shown any place of his
    if (kind == PlayerCity) settleOwnCity(index);
    else settleOwnVillage(params->integer("op"), index);
    post(News::cityFireChanged);
}

// A missing key counts as "not the player", so callers need no check of their own.
bool isPlayer(const Dictionary* params, const char* key) { return params->has(key) && params->text(key) == player().uid; }

// Leaves the record's own uid alone. readFallOfDefender sets that one as well.
void readFall(UserFallInfo& fall, const Dictionary* params) {
    fall.setIsFall(params->integer("isfall"));
    fall.setFallUid(params->text("attUid"));
    fall.setFallUpdateTime(params->number("updateTime"));
}

void readFallOfDefender(UserFallInfo& fall, const Dictionary* params) {
    fall.setUid(params->text("defUid"));
    readFall(fall, params);
}

}  // namespace

void EnemyReportPush::handleResponse(Dictionary* message) { watchtower().pushEnemyData(message->dictionary("params")); }

void BeenAttackedPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // The defence and the fire time belong to one moment, which cityDefReadTime marks below. A
    // message with only one of them is dropped whole, so the two cannot drift apart.
    if (!params->has("cityDefValue") || !params->has("ft")) return;
    readAll(params, {{"cityDefValue", state().cityDefValue}, {"ft", state().cityDefFireTime}});
    state().cityDefReadTime = mapTime();
    hud().showCityFireBtn();
}

void OutFirePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    if (params->has("villageId")) burnVillage(params->integer("villageId"), 0);
}

void villageResPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    if (!params->has("villageId")) return;
    // The record still has the old tile when the village has moved. With srcVillageId 500 and
    // villageId 730 it is found under 500, and the reading below then stores 730.
    int point = params->integer(params->has("srcVillageId") ? "srcVillageId" : "villageId");  // before any move
    auto* village = city().getVillageByWorldPoint(point);
    if (!village) return;
    readPresent(params, {{"villageId", village->worldPointId},
                         {"properDegree", village->properDegree},
                         {"startFireTime", village->startFireTime},
                         {"stopFireTime", village->stopFireTime},
                         {"lastOutfireTime", village->lastOutfireTime},
                         {"lastDetectTime", village->lastDetectTime},
                         {"alreadyOwnRes", village->alreadyOwnRes},
                         {"startOccupyTime", gameClock(village->startOccupyTime)},
                         {"stopProductTime", gameClock(village->stopProductTime)}});
    if (auto* view = openMapOfHome()) view->redrawCityFire(point);
}

void MonsterAttackPush::handleResponse(Dictionary* message) {
    constexpr int untilOld = 59;
    auto* params = message->dictionary("params");
    auto alliance = player().isInAlliance() ? nameInNews(ownAlliance().name) : "";
    std::string text;
    // An unknown type leaves the text empty, and announce() shows nothing for an empty text.
    switch (params->integer("type")) {
        case SiegeBegins:
            takeSiegeTimes(events().allianceActivity, params);
            text = textFor(Text::monstersBesiege, alliance);
            break;
        case WaveComes: text = textFor(Text::siegeWaveIsComing, CCCommonUtils::getNameById(params->text("id"))); break;
        case SiegeEnds: text = textFor(Text::fightIsOver, alliance); break;
    }
    announce(text, FlyHintType::Tip, untilOld);
}

void WorldTeleportPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto kind = WorldCityType(params->integer("t"));
    int index = params->integer("i");
    // The index is checked before settle uses it to write to the world's tiles.
    if (!world().isTileIndex(index) || !params->has("t") || !params->has("o")) return;
    // Other kinds change no record here but still reach the map view below. The records are
    // written first, so the view finds the new state when it is told of the move.
    if (kind == PlayerCity || kind == ResourcePoint || kind == Village) settle(kind, index, params);
    if (auto* view = openMapOfHome()) view->doTeleport(kind, index, params->text("o"));
}

void WorldMarchFallWinPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // The defender's uid is the key here. When the defender is the player himself, his own record
    // is filled as well.
    if (params->has("defUid")) readFallOfDefender(player().fallInfoMap[params->text("defUid")], params);
    if (isPlayer(params, "defUid")) readFallOfDefender(player().fallInfo, params);
}

void WorldMarchFallLosePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Falls of other players are ignored, since the lines below write straight into the player's
    // own record.
    if (!isPlayer(params, "defUid")) return;
    readFall(player().fallInfo, params);
    player().fallInfo.setPosIndex(params->integer("attPointId"));
    player().fallInfo.setFallLastTime(params->number("fallTime"));
}

void WorldMarchFallWinEndPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Only a message that names the player as the attacker changes his own record.
    if (isPlayer(params, "attUid")) readFall(player().fallInfo, params);
}

void WorldMarchFallLoseEndPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Erasing a uid that has no record changes nothing, so no search is needed first.
    if (params->has("attUid")) player().fallInfoMap.erase(params->text("attUid"));
}
