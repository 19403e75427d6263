/*
 * Supplies the text keys for sightings, countdowns and details of marches that a watchtower
 * reports. The countdown texts form a grid of purpose against target: a caller needs both to
 * choose one, and the grid has gaps, so some pairs have no constant of their own. Details of an
 * enemy and details of a march are separate sets of keys, even where they speak of the same thing.
 */
#pragma once

// Names of the texts in assets/texts/city/watchtower.ini
namespace Text {

inline constexpr const char* askToMuteWarnings = "139502";
inline constexpr const char* monsterSiegeEvent = "133003";
inline constexpr const char* siegeWaveNumber = "133035";
inline constexpr const char* nextSiegeWave = "133037";
inline constexpr const char* nextSiegeWaveIn = "133038";
// Sightings are not listed in key order: attack is 108607, scouting 108605 and resources 108606.
// Reinforcement, 108586, lies outside that range altogether.
inline constexpr const char* sightingAttack = "108607";
inline constexpr const char* sightingScouting = "108605";
inline constexpr const char* sightingResources = "108606";
inline constexpr const char* rallyTitle = "115132";
inline constexpr const char* sightingRally = "108608";
inline constexpr const char* sightingRallyMember = "108609";
inline constexpr const char* sightingReinforcement = "108586";
inline constexpr const char* attacksCityIn = "137411";
inline constexpr const char* attacksGatherersIn = "137412";
inline constexpr const char* attacksCampIn = "137413";
// For city, gatherers and camp, this block lies 3 above the attack block: 137411 becomes 137414.
// Scouting does not continue the pattern, since 3 more would give 137417 while scoutsCityIn is
// 137426.
inline constexpr const char* reinforcementsReachCityIn = "137414";
inline constexpr const char* reinforcementsReachGatherersIn = "137415";
inline constexpr const char* reinforcementsReachCampIn = "137416";
inline constexpr const char* scoutsCityIn = "137426";
inline constexpr const char* scoutsGatherersIn = "137427";
inline constexpr const char* scoutsCampIn = "137428";
// Fortress, tower and banner have one countdown each, with no variant for attack, reinforcement or
// scouting. Code that picks by purpose first has to fall back to these.
inline constexpr const char* reachesFortressIn = "115360";
inline constexpr const char* reachesTowerIn = "115412";
inline constexpr const char* reachesBannerIn = "115537";
inline constexpr const char* attacksVillageIn = "S000274";
inline constexpr const char* reachesVillageIn = "S000275";
inline constexpr const char* scoutsVillageIn = "S000276";
// The palace order is reinforcements, scouts, reaches, from S000240 to S000242. The village order
// above is attacks, reaches, scouts, from S000274 to S000276, so an offset learnt from one is
// wrong for the other.
inline constexpr const char* reinforcementsReachPalaceIn = "S000240";
inline constexpr const char* scoutsPalaceIn = "S000241";
inline constexpr const char* reachesPalaceIn = "S000242";
inline constexpr const char* enemyTalents = "108603";
inline constexpr const char* enemyResearch = "108604";
inline constexpr const char* enemyPower = "108602";
inline constexpr const char* enemySoldierCount = "108600";
inline constexpr const char* enemyArrivesAt = "108599";
inline constexpr const char* enemyPurpose = "108598";
inline constexpr const char* enemyComesFrom = "108597";
inline constexpr const char* enemyArmySighted = "108595";
inline constexpr const char* marchOfPlayer = "108592";
inline constexpr const char* marchResources = "121997";
inline constexpr const char* marchResearch = "105532";
// Not interchangeable with enemyTalents: 105533 here, 108603 there. Research, too, has one key for
// an enemy and another for a march.
inline constexpr const char* marchTalents = "105533";
inline constexpr const char* marchSoldierCount = "108691";
// The four target keys share the prefix watch_target_, with the kind of target in the singular
// behind it. A new target that follows this form stays easy to find in the ini file.
inline constexpr const char* watchTargetCity = "watch_target_city";
inline constexpr const char* watchTargetCamp = "watch_target_camp";
inline constexpr const char* watchTargetResource = "watch_target_resource";
inline constexpr const char* watchTargetPalace = "watch_target_palace";

// For the layouts
inline constexpr const char* nobodyMarchesOnYou = "108647";
inline constexpr const char* ignoreAllEnemies = "139500";
inline constexpr const char* ignoreEnemy = "139501";
inline constexpr const char* helpBesiegedAllies = "133272";
inline constexpr const char* siegeOnAlliance = "133056";
inline constexpr const char* enemyOnTheWay = "129056";
inline constexpr const char* viewEnemyDetails = "watch_details";
inline constexpr const char* sendEnemyHome = "watch_send_home";

}  // namespace Text
