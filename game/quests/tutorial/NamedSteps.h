#pragma once

/// The steps of the tutorial and of its lessons that the code knows by name. `assets/database/quests/tutorial.xml` tells them
/// all.
namespace Step {

// A village, on the world map
constexpr auto Welcome = "3030801";       // for whoever has none
constexpr auto OwnCity = "3030810";       // the map looks at it
constexpr auto WayToMeadow = "3030820";   // out of the city
constexpr auto Meadow = "3030830";        // where the village is to stand
constexpr auto VillageMenu = "3030840";   // offers to build it
constexpr auto VillageOrder = "3030850";  // begins it
constexpr auto FirstVillage = "3030870";  // is praised

// Soldiers, in the city
constexpr auto Story = "3010100";
constexpr auto Barracks = "3070901";  // is built
constexpr auto Training = "3071404";  // when it stands
constexpr auto ChooseInfantry = "3071408";
constexpr auto TrainInfantry = "3071410";
constexpr auto ChooseCavalry = "3071412";
constexpr auto TrainCavalry = "3071414";
constexpr auto ChooseArchers = "3071415";
constexpr auto TrainArchers = "3071417";
constexpr auto LeaveBarracks = "3071420";
constexpr auto Army = "3071440";        // of all three kinds
constexpr auto ArmyStands = "3071430";  // its reward waits

// The first monster
constexpr auto SeekTargets = "3030200";  // the map has none yet
constexpr auto BeforeHunt = "3031000";
constexpr auto Hunt = "3080100";
constexpr auto CallMonster = "3030100";  // the server names one
constexpr auto Departure = "3030800";    // of the first march
constexpr auto SendOff = "3030710";      // what is said as it leaves
constexpr auto ArmyAway = "3030705";     // until the monster is beaten

// What the quests have brought
constexpr auto QuestPage = "3090400";  // is only shown
constexpr auto Rewards = "3031700";    // while any are left

constexpr auto Gathering = "3031100";  // begins
constexpr auto CastleGrown = "3140100";
constexpr auto Farewell = "3077500";  // to the pupil

// Lessons about single screens
constexpr auto FirstBox = "3100300";  // in the bag
constexpr auto OpenFirstBox = "3100400";
constexpr auto FirstRecipe = "3110500";  // in the forge
constexpr auto ForgeFirstRecipe = "3110600";
constexpr auto NewPlayersReward = "3130400";  // of the day
constexpr auto WhoBeatsWhom = "3170156";      // among soldiers

// The lesson about daily tasks
constexpr auto DailyTask = "3150816";
constexpr auto DailyChest = "3150823";

// The lesson about the village
constexpr auto WayToVillage = "3160020";  // out of the city
constexpr auto LookForVillage = "3160050";
constexpr auto TapVillage = "3160500";  // nothing else on the map opens
constexpr auto LeaveMapAlone = "3160600";
constexpr auto WayBackToVillage = "3160550";

}  // namespace Step
