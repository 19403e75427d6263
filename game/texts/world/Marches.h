/*
 * Provides the text keys that follow a march from setting out, through what it does on the way or
 * at its target, to its return. The caller maps the state or event to one constant; nothing here
 * does that mapping. A new state needs both a name here and an entry in the text file.
 */
#pragma once

// Names of the texts in assets/texts/world/marches.ini
namespace Text {

// What a march is doing
inline constexpr const char* marchingToPlace = "108740";
inline constexpr const char* marchReturning = "108572";
inline constexpr const char* marchStationed = "110078";
inline constexpr const char* marchRallying = "115136";
inline constexpr const char* stateGathering = "115380";
inline constexpr const char* marchReinforcing = "102306";
inline constexpr const char* marchCollecting = "108735";
// Collecting, exploring and encamped happen to have consecutive keys, 108735 to 108737, but the
// next state, fishing, is X000324. A state number can't be turned into a key by adding.
inline constexpr const char* marchExploring = "108736";
inline constexpr const char* marchEncamped = "108737";
inline constexpr const char* marchFishing = "X000324";
inline constexpr const char* stateBuilding = "115305";
inline constexpr const char* stateGuarding = "115346";
inline constexpr const char* stateRepairing = "115310";
inline constexpr const char* stateRazing = "115347";

// Coming home
inline constexpr const char* troopsArrived = "136000";
inline constexpr const char* troopsReachedTarget = "136001";
inline constexpr const char* troopsAreBack = "136002";
// The keys for coming home have gaps: after gatherersAreBack (136004) come 136007, 136008, 136011,
// 136012 and 136016, and the fishers use X000326. Looping from 136000 would hit numbers that have
// no name here.
inline constexpr const char* troopsReturnedToCity = "136003";
inline constexpr const char* gatherersAreBack = "136004";
inline constexpr const char* scoutsAreBack = "136007";
inline constexpr const char* scoutsReturnedToCity = "136008";
inline constexpr const char* reinforcementsAreBack = "136011";
inline constexpr const char* peopleReturnedToCity = "136012";
inline constexpr const char* caravanIsBack = "136016";
inline constexpr const char* fishersAreBack = "X000326";

// Setting out
inline constexpr const char* researchForMoreMarches = "108863";
inline constexpr const char* talentsForMoreMarches = "103048";
inline constexpr const char* gotIt = "114020";
inline constexpr const char* growStronger = "X000161";
inline constexpr const char* tooManyMarches = "108867";
inline constexpr const char* joinMyRallyAt = "X000177";
inline constexpr const char* tapToSee = "115181";
inline constexpr const char* targetIsGone = "103730";
inline constexpr const char* marchRoomLeft = "115166";
inline constexpr const char* bossIsGone = "137469";
inline constexpr const char* bossAlreadyDefeated = "137470";
inline constexpr const char* newcomersCannotSendResources = "108793";
inline constexpr const char* villageStockTooSmall = "X000060";
inline constexpr const char* cartAlreadyUnderway = "S000023";

// What befalls explorers and fishers
inline constexpr const char* explorationRound = "108674";
// Defeat has the lower key of the pair, 108661, with victory at 108662. In Mail.h it is the other
// way round, 105117 for victory and 105118 for defeat, so logic for one pair can't be reused for
// the other.
inline constexpr const char* explorationDefeat = "108661";
inline constexpr const char* explorationVictory = "108662";
inline constexpr const char* explorersFoughtAndGained = "108663";
inline constexpr const char* explorersFound = "108664";
inline constexpr const char* explorersLostInTrap = "108665";
inline constexpr const char* fishersPulledOutItem = "X000329";
inline constexpr const char* fishersCaughtFish = "X000336";
inline constexpr const char* fishersGreatHaul = "X000337";
inline constexpr const char* fishersLuckyItem = "X000342";
// An empty net has a key of its own, so a catch of nothing is told apart from fishersCaughtFish
// before the text is chosen.
inline constexpr const char* fishersEmptyNet = "X000354";

}  // namespace Text
