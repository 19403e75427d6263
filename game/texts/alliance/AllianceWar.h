/*
 * Names the keys for the alliance's attacks and defences, its rallies, the battle bulletin and the
 * reinforcements in a city. The two sides come in pairs, such as allianceAttack and
 * allianceDefence or bulletinAttacker and bulletinDefender, and the caller decides which side
 * applies. Mixing the pairs would compile and describe the battle the wrong way round.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance_war.ini
namespace Text {

inline constexpr const char* defenceTitle = "102140";
inline constexpr const char* battleBulletin = "115203";
inline constexpr const char* allianceAttacksNobody = "S000180";
inline constexpr const char* nobodyAttacksAlliance = "115129";
inline constexpr const char* rallyWaiting = "115130";
inline constexpr const char* rallyMarching = "115131";
inline constexpr const char* allianceAttack = "115220";
inline constexpr const char* allianceDefence = "115221";
inline constexpr const char* rallyLeader = "115222";
inline constexpr const char* rallyDetails = "115138";
inline constexpr const char* rallyTroopsArrived = "115144";
inline constexpr const char* joinRally = "115145";
inline constexpr const char* rallyPlaceIsFree = "rally_place_free";
inline constexpr const char* rallyPlaceNeedsResearch = "115146";
inline constexpr const char* rallyHasSetOut = "115219";
inline constexpr const char* youLeadThisRally = "115212";
inline constexpr const char* alreadyInThisRally = "115213";
inline constexpr const char* troopsAreAlreadyThere = "115214";
// A rally against a boss has its own text for being full, 137464, so the caller has to know the
// kind of rally before it refuses a player.
inline constexpr const char* rallyIsFull = "X000344";
inline constexpr const char* askToRecallRally = "137458";
inline constexpr const char* bossRallyIsFull = "137464";
// Victory and defeat, 115236 and 115237, follow directly on the bulletin labels 115232 to 115235
// in the group for the layouts. Look at both groups before giving the bulletin another key.
inline constexpr const char* bulletinVictory = "115236";
inline constexpr const char* bulletinDefeat = "115237";
inline constexpr const char* reinforcementTroops = "115156";

// For the layouts
inline constexpr const char* allianceWarAttack = "121991";
inline constexpr const char* rallyArmies = "115223";
inline constexpr const char* warTarget = "115224";
// The keys about reinforcing are spread over three headers: 115151 is in AllianceHome.h, 115152 to
// 115154 are in AllianceJoining.h, and 115156 and 115157 are here.
inline constexpr const char* sendTroopsHome = "115157";
inline constexpr const char* attackRallyTarget = "115193";
inline constexpr const char* rallyTotalPower = "qsd0030";
inline constexpr const char* rallyMemberPower = "qsd0031";
inline constexpr const char* chooseRallyTime = "115134";
inline constexpr const char* noAllianceBattlesYet = "115230";
inline constexpr const char* bulletinKind = "115232";
inline constexpr const char* bulletinAttacker = "115233";
inline constexpr const char* bulletinDefender = "115234";
inline constexpr const char* bulletinTime = "115235";
inline constexpr const char* cityReinforcements = "qsd0012";
inline constexpr const char* noReinforcementsInCity = "115173";

}  // namespace Text
