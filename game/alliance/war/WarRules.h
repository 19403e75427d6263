#pragma once

#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/world/WorldCityType.h"

/// What the war room makes of an attack or a rally, by the clock.
namespace War {

using Troops = AllianceTeamInfo::Troops;

inline bool isOwn(const AllianceTeamInfo& war) {
    return war.battleType == AllianceTeamInfo::OwnMarch || war.battleType == AllianceTeamInfo::OwnRally;
}
inline bool isRally(const AllianceTeamInfo& war) { return war.battleType >= AllianceTeamInfo::OwnRally; }
inline WorldCityType targetOf(const AllianceTeamInfo& war) { return WorldCityType(war.targetType); }
inline bool isForTerritory(const AllianceTeamInfo& war) { return war.territoryFlag == "true"; }
bool isLedByPlayer(const AllianceTeamInfo& war);

/// The wars that a reply to "alliance.team.ls" lists, rallies first.
std::vector<CCSafeObject<AllianceTeamInfo>> listedIn(const engine::Dictionary* params);

/// Seconds until a time of the game clock.
int64_t secondsTo(double time);
/// How far now lies between two times of the game clock, from 0 to 100.
float percentGone(double start, double end);
inline bool isGathering(const AllianceTeamInfo& war) { return secondsTo(war.waitTime) > 0; }
/// When the attackers arrive. Of a rally the server may know it only when that has set out: it has a moment to tell it.
double arrivalOf(const AllianceTeamInfo& war);
/// Whether the server must be asked how a war goes on: when a rally arrives that has just set out, or whether those who have
/// reached an alliance's building tear it down.
bool mustBeAsked(const AllianceTeamInfo& war);
/// Whether the attackers have reached an alliance's building and are tearing it down.
bool isRazing(const AllianceTeamInfo& war);
int64_t secondsToRuin(const AllianceTeamInfo& war);
bool isOver(const AllianceTeamInfo& war);

/// Whether a member has yet to reach the rally, or the city that he reinforces.
inline bool isOnTheWay(const YuanJunInfo& troops) { return !troops.isLeader && secondsTo(troops.arrivalTime) > 0; }
/// All members while the rally gathers; afterwards those who have come in time.
Troops countedMembers(const AllianceTeamInfo& war);
/// Keeps unfolded what the player has unfolded, when the server lists the troops anew.
void keepUnfolded(const Troops& before, const Troops& now);
/// Unfolds troops among others, or folds them again.
void toggle(const Troops& all, const std::string& uuid);
/// How many lords may join a rally.
int rallyLimit();

/// The attacker's name, with his alliance's tag.
std::string attackerName(const AllianceTeamInfo& war);
/// The defender's name, with his alliance's tag. What no lord holds goes by its own name.
std::string defenderName(const AllianceTeamInfo& war);
/// The name of what is attacked, without a tag.
std::string targetName(const AllianceTeamInfo& war);

}  // namespace War
