/*
 * Derives the stage of a war from its times and the clock: gathering, marching, razing or over.
 * Nothing stores the stage, so the same war can give another answer a second later. `arrivalOf` is
 * the base of most of these tests, and `isOver` comes before `mustBeAsked`, so that a finished war
 * causes no more requests. The names follow a fixed order of precedence, from monsters and
 * landmarks to buildings and lords.
 */
#include "game/alliance/war/WarRules.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/common/Percent.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/world/model/Palaces.h"

using namespace engine;
using enum WorldCityType;

namespace War {
namespace {

constexpr int unknownState = -1, beingRazed = 6;
constexpr int secondsToTell = 15;  // that the server has to say how a war goes on

/// Empty for what is neither throne nor palace.
std::string landmarkName(const AllianceTeamInfo& war) {
    if (targetOf(war) == Throne) return textFor(Text::kingdomThrone);
    return targetOf(war) == ZodiacBuilding ? nameOfPalaceAt(war.targetId) : "";
}

std::string huntedName(const AllianceTeamInfo& war) { return isOwn(war) ? CCCommonUtils::getNameById(war.monsterId) : ""; }

}  // namespace

bool isLedByPlayer(const AllianceTeamInfo& war) { return war.attackUid == player().uid; }

std::vector<CCSafeObject<AllianceTeamInfo>> listedIn(const Dictionary* params) {
    std::vector<CCSafeObject<AllianceTeamInfo>> wars;
    for (auto* data : recordsOf(params->array("list"))) wars.emplace_back(make<AllianceTeamInfo>())->parseInfo(data);
    // Stable, so that rallies and marches each keep the server's order among themselves.
    std::ranges::stable_partition(wars, [](auto& war) { return isRally(*war); });
    return wars;
}

int64_t secondsTo(double time) { return int64_t(time) - gameTime(); }

// With start 100, end 200 and now 150, 50 of 100 seconds are left. An empty or reversed span gives
// 0 and is never divided by.
float percentGone(double start, double end) { return end > start ? percentDone(secondsTo(end), end - start) : 0; }

// A rally that gathered until 1000 and has no march time yet counts as arriving at 1015.
double arrivalOf(const AllianceTeamInfo& war) { return war.marchTime > 0 ? war.marchTime : war.waitTime + secondsToTell; }

// True in two gaps: after gathering while no march time is known, and after arrival at a building
// whose state isn't settled. For other targets arrival already means `isOver`.
bool mustBeAsked(const AllianceTeamInfo& war) {
    if (isGathering(war) || isRazing(war) || isOver(war)) return false;
    return war.marchTime <= 0 || secondsTo(war.marchTime) <= 0;
}

bool isRazing(const AllianceTeamInfo& war) {
    return isForTerritory(war) && war.territoryStat == beingRazed && secondsTo(arrivalOf(war)) <= 0;
}

// Measured by `unixTime`, unlike the other times here, which go by `gameTime`; the two must not be
// mixed.
int64_t secondsToRuin(const AllianceTeamInfo& war) { return int64_t(war.territoryCrashTime) - unixTime(); }

// A march on a building that arrives at 1000 is over at 1015, unless the razing has begun, which
// then lasts until the ruin. In the unknown state it isn't over by the clock at all.
bool isOver(const AllianceTeamInfo& war) {
    if (!isForTerritory(war)) return secondsTo(arrivalOf(war)) <= 0;
    if (war.territoryStat == beingRazed) return secondsToRuin(war) <= 0;
    return war.territoryStat != unknownState && secondsTo(arrivalOf(war) + secondsToTell) <= 0;
}

// Thins out a copy; the war's own member list stays whole.
Troops countedMembers(const AllianceTeamInfo& war) {
    auto members = war.member;
    if (!isGathering(war)) std::erase_if(members, [](auto& member) { return isOnTheWay(*member); });
    return members;
}

// Both ids must match. Troops that weren't listed before come out folded.
void keepUnfolded(const Troops& before, const Troops& now) {
    for (auto& troops : now) {
        troops->open = std::ranges::any_of(
            before, [&](auto& known) { return known->open && known->uid == troops->uid && known->uuid == troops->uuid; });
    }
}

void toggle(const Troops& all, const std::string& uuid) {
    if (auto found = std::ranges::find(all, uuid, &YuanJunInfo::uuid); found != all.end()) (*found)->open = !(*found)->open;
}

// Adds first and cuts the fraction afterwards: 7.5 gives 7.
int rallyLimit() { return int(float(state().worldAllianceWarK2) + CCCommonUtils::getEffectValueByNum(Effect::RallyHelpers)); }

// For an attack by monsters `attackUid` holds the id of their name, not a lord's.
std::string attackerName(const AllianceTeamInfo& war) {
    return war.monsterCount > 0 ? CCCommonUtils::getNameById(war.attackUid) : nameWithAlliance(war.attackAAbb, war.attackName);
}

std::string defenderName(const AllianceTeamInfo& war) {
    if (auto monster = huntedName(war); !monster.empty()) return monster;
    // Once someone reinforces a throne or palace, its name gives way to that of the holder.
    if (auto landmark = landmarkName(war); !landmark.empty() && war.reinforce.empty()) return landmark;
    bool isBuilding = isForTerritory(war) || !war.territoryType.empty();
    // A rally that names its target falls through to that lord's name, even at a building.
    if (isBuilding && (!isRally(war) || war.targetName.empty())) return nameWithAlliance(war.territoryAlAbbr, war.territoryName);
    return nameWithAlliance(war.targetAAbbr, war.targetName);
}

std::string targetName(const AllianceTeamInfo& war) {
    if (isForTerritory(war) && war.reinforce.empty()) return war.territoryName;
    if (auto landmark = landmarkName(war); !landmark.empty()) return landmark;
    // `huntedName` is empty for wars against the alliance, so the result can be empty too.
    return targetOf(war) == ActivityBoss || war.targetName.empty() ? huntedName(war) : war.targetName;
}

}  // namespace War
