/*
 * Keeps the marches that the player may be warned of, and posts news when they or the alert
 * change. Marches enter through initEnemyData(), which replaces everything, or pushEnemyData(),
 * which adds or renews one; both put new ones among the enemies whoever sends them.
 * checkEnemyData() then sorts them into friends and enemies and rebuilds displayList, so readers
 * call it first. Once a second, onEnterFrame() drops an arrived enemy or works out the alert level
 * anew. The uuids of ignored marches are kept on the device and pruned when their marches are
 * gone.
 */
#include "game/buildings/watchtower/EnemyInfoController.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/buildings/News.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"

using namespace engine;
using enum WorldCityType;

namespace {

bool hasArrived(const EnemyInfo& march) { return march.arrivalTime <= gameTime(); }

bool isBoundForTerritory(const EnemyInfo& march) {
    auto target = WorldCityType(march.defType);
    return target == AllianceFortress || target == AllianceSuperMine || target == AllianceTower || target == AllianceBanner;
}

// The player's uid is part of the key, so players who share a device have separate lists.
std::string ignoreListKey() { return player().uid + "WTIgnoreList"; }
std::vector<std::string> ignoreList() { return CCCommonUtils::splitString(deviceStore().text(ignoreListKey()), "|"); }

// The uuids are stored as one text with "|" between them, so a uuid must not contain that
// character.
void storeIgnoreList(const std::vector<std::string>& uuids) { remember(ignoreListKey(), joined(uuids, "|")); }

/// Brings news of a march into a list that has it, and says whether it had.
bool renew(std::vector<EnemyInfo>& list, const EnemyInfo& march, const Dictionary* data) {
    auto known = std::ranges::find(list, march.uuid, &EnemyInfo::uuid);
    if (known == list.end()) return false;
    // With "et" in the data, only the two forms of the arrival time change and the march keeps its
    // place. Otherwise the whole record is replaced and goes to the end: renewing B in A, B, C
    // gives A, C, B.
    if (data->has("et")) {
        readAll(data, {{"et", seconds(known->arrivalTimeRaw)}, {"et", gameClock(known->arrivalTime)}});
    } else {
        list.erase(known);
        list.push_back(march);
    }
    return true;
}

}  // namespace

EnemyInfoController* EnemyInfoController::getInstance() { return PlayerObjects::get<EnemyInfoController>(); }

EnemyInfoController::EnemyInfoController() { everySecond(this, &EnemyInfoController::onEnterFrame); }

void EnemyInfoController::initEnemyData(const Dictionary* world) {
    auto* marches = world->as<Array>("enemy");
    // Data without an "enemy" array leaves the known marches as they are.
    if (!marches) return;
    clearAllEnemy();
    for (auto& march : *marches) enemies.emplace_back(CCCommonUtils::castDict(march));
    // Must follow the refilling: against an empty list, pruning would forget every ignored march.
    pruneIgnoreList();
}

void EnemyInfoController::pushEnemyData(Dictionary* data) {
    EnemyInfo march(data);
    if (isOwnAlliance(march.allianceId) && WorldCityType(march.defType) == Trebuchet) return;
    // Enemies are searched first, then friends; a march found in neither is new.
    if (!renew(enemies, march, data) && !renew(friends, march, data)) enemies.push_back(march);
    post(News::sightingsChanged);
}

void EnemyInfoController::checkEnemyData() {
    // Both lists are emptied as they are taken over, so that the loop below can refill them from
    // scratch.
    auto all = std::exchange(enemies, {});
    std::ranges::copy(std::exchange(friends, {}), std::back_inserter(all));
    bool hasAnyArrived = std::erase_if(all, hasArrived) > 0;
    for (auto& march : all) (isFriend(march) ? friends : enemies).push_back(march);
    displayList = friends;
    displayList.insert(displayList.end(), enemies.begin(), enemies.end());
    // Posted last, so that listeners find the rebuilt lists.
    if (hasAnyArrived) post(News::sightingsChanged);
}

void EnemyInfoController::clearAllEnemy() {
    enemies.clear();
    friends.clear();
    post(News::threatChanged);
}

void EnemyInfoController::forgetBoundFor(int tile) {
    for (auto* list : {&enemies, &friends}) std::erase_if(*list, [tile](auto& march) { return march.defXy == tile; });
    post(News::threatChanged);
}

bool EnemyInfoController::checkMonsterWar() const {
    return std::ranges::any_of(enemies, [](auto& march) { return march.monsterCount > 0; });
}

bool EnemyInfoController::isFriend(const EnemyInfo& march) { return isOwnAlliance(march.allianceId); }
bool EnemyInfoController::isIgnored(const std::string& uuid) { return std::ranges::count(ignoreList(), uuid) > 0; }

void EnemyInfoController::ignore(const std::string& uuid) {
    if (isIgnored(uuid)) return;
    auto uuids = ignoreList();
    uuids.push_back(uuid);
    storeIgnoreList(uuids);
}

void EnemyInfoController::onEnterFrame() {
    // Takes out one march per tick and leaves the alert level for a tick without arrivals. If
    // three arrive in the same second, they go in three successive ticks and the level is compared
    // in the fourth.
    if (auto arrived = std::ranges::find_if(enemies, hasArrived); arrived != enemies.end()) {
        enemies.erase(arrived);
        pruneIgnoreList();
        post(News::sightingsChanged);
    } else if (int level = findAlertLevel(); std::exchange(alertLevel, level) != level) {
        post(News::threatChanged);
    }
}

/// The type of the first march that endangers the city, or else of the last one. An ally's march to the alliance's ground ends
/// the search.
int EnemyInfoController::findAlertLevel() const {
    int level = noAlert;
    for (auto& march : enemies) {
        if (isIgnored(march.uuid)) continue;
        // Tests the level found by the previous turns, before this march can replace it. For a
        // scout, an attack and a transport, the level becomes Scout, then Attack, and the third
        // turn stops with Attack. For a scout and a transport it ends as Transport.
        if (isDanger(level) || (isBoundForTerritory(march) && isOwnAlliance(march.allianceId))) break;
        level = march.type;
    }
    return level;
}

void EnemyInfoController::pruneIgnoreList() const {
    auto uuids = ignoreList();
    // Writes to the device only when at least one uuid was dropped, since this runs after each
    // arrival.
    if (std::erase_if(uuids, [&](auto& uuid) { return std::ranges::count(enemies, uuid, &EnemyInfo::uuid) == 0; }) > 0)
        storeIgnoreList(uuids);
}
