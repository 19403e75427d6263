/*
 * Collects the text keys for building and upgrading: the popup's buttons and questions, the rented
 * queue, what a level opens and which figures grow. The constants share the namespace Text with
 * the other headers, so a new name must be unused in all of them. Two headers with the same name
 * fail to compile when one source includes both, and break the one-definition rule, possibly
 * unnoticed, when different sources do.
 */
#pragma once

// Names of the texts in assets/texts/city/room_build.ini
namespace Text {

// The popup that builds and upgrades
inline constexpr const char* aboutThisBuilding = "Z000003";
inline constexpr const char* nextLevelBrings = "121996";
inline constexpr const char* upgradeBuilding = "102104";
// The step from a plain text to its Now text differs: upgrading goes from 102104 to 102127,
// constructing from 102126 to 102128. The number after constructBuilding is thus the key for
// upgrading at once, not for constructing at once.
inline constexpr const char* upgradeBuildingNow = "102127";
inline constexpr const char* constructBuilding = "102126";
inline constexpr const char* constructBuildingNow = "102128";
inline constexpr const char* buildingHasHighestLevel = "102103";
inline constexpr const char* everythingHereIsBuilt = "S000007";
inline constexpr const char* noFurtherVillageYet = "S000046";
inline constexpr const char* askGoldForUpgrade = "102312";
// Neighbouring keys ask about different things: 102312 is for an upgrade, 102313 for a building,
// and 102314 is askGoldForResources in ResearchScreens.h. A slip of one digit still gives a key
// that is in use.
inline constexpr const char* askGoldForBuilding = "102313";
inline constexpr const char* askToBuildInstantly = "102498";
inline constexpr const char* askUpgradeEndingProtection = "108588";

// A queue that is rented for too short a time
inline constexpr const char* askToKeepBuilders = "102297";
inline constexpr const char* buildersStayFor = "102501";
inline constexpr const char* upgradeNeedsTime = "102502";
// Kept apart from upgradeNeedsTime, so the caller has to know whether the work is an upgrade or a
// new construction before it picks the text.
inline constexpr const char* constructionNeedsTime = "102503";
inline constexpr const char* hireBuilders = "102174";

// What the next level opens, and where that is nothing
inline constexpr const char* levelOpensBenefit = "102262";
inline constexpr const char* nextLevelStrengthensBuilding = "102192";
inline constexpr const char* nextLevelNoSoldiers = "102045";
// Seven digits, while the other keys of this group have six. Nothing may rely on a fixed key
// length.
inline constexpr const char* nextLevelNoGoods = "2000244";
inline constexpr const char* nextLevelNoRecipes = "102047";
inline constexpr const char* nextLevelNoMaterials = "102031";
inline constexpr const char* nextLevelNoResearch = "102028";

// What grows
inline constexpr const char* taxesPerCollection = "S000108";
inline constexpr const char* outputOfVillages = "X000131";
inline constexpr const char* hospitalBeds = "102186";
inline constexpr const char* musterYardMarchSize = "102228";
inline constexpr const char* alliedSoldiersPerRally = "102311";
inline constexpr const char* helpsByAllies = "102218";
inline constexpr const char* minutesPerHelp = "102221";
inline constexpr const char* embassyReinforcements = "102258";
inline constexpr const char* militiaPerCall = "X000281";
// These five keys count down, from S000063 for the fields to S000059 for the watch. The village
// figures below count up, from W000075 to W000079, so the two lists need separate handling.
inline constexpr const char* benefitVillageFields = "S000063";
inline constexpr const char* benefitVillageHouses = "S000062";
inline constexpr const char* benefitVillageBarn = "S000061";
inline constexpr const char* benefitVillagePalisade = "S000060";
inline constexpr const char* benefitVillageWatch = "S000059";
inline constexpr const char* villageYieldPerHour = "W000075";
inline constexpr const char* villageArtifactSeconds = "W000076";
inline constexpr const char* villageStorage = "W000077";
inline constexpr const char* villageDefence = "W000078";
inline constexpr const char* villageGuards = "W000079";

// What a watchtower learns to tell of enemies on their way
inline constexpr const char* watchtowerAddsPower = "102255";

// What the question mark beside a number says
inline constexpr const char* buildingYieldExplained = "102111";
inline constexpr const char* buildingStoreExplained = "102110";
// Explanations follow the kind of figure, not one building each. Yield and store are 102111 and
// 102110, speed and effect 102166 and 102165: in both pairs the higher number comes first.
inline constexpr const char* buildingSpeedExplained = "102166";
inline constexpr const char* buildingEffectExplained = "102165";
inline constexpr const char* buildingSafetyExplained = "102181";
inline constexpr const char* buildingAlliesExplained = "102179";

// For the layouts
inline constexpr const char* buildingNeeds = "qsd0010";

}  // namespace Text
