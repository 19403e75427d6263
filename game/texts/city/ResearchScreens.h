/*
 * Gives C++ names to the text keys of the research, bonus and advice screens, so that a misspelt
 * constant stops the build where a misspelt literal would pass. Each constant points to a string
 * literal that lives as long as the program: nobody owns or frees it, and other static
 * initialisers may read it. Being inline, it is one object shared by the sources that include the
 * header. The compiler does not compare a key with the ini file, so the key here and the entry
 * there must change together.
 */
#pragma once

// Names of the texts in assets/texts/city/research_screens.ini
namespace Text {

// Research
inline constexpr const char* researchAtOnce = "102102";
inline constexpr const char* startResearch = "121994";
inline constexpr const char* researchEffectNow = "121995";
inline constexpr const char* constructionRequirements = "102130";
inline constexpr const char* useSpeedUpItems = "S000357";
inline constexpr const char* highestLevelReached = "121987";
inline constexpr const char* scholarsAreBusy = "102504";
inline constexpr const char* askGoldForResources = "102314";
inline constexpr const char* askGoldForResearch = "102370";

// Bonuses
inline constexpr const char* bonusShield = "101400";
// The keys of one bonus cannot be worked out from each other. Attack goes from 101401 to 101421, a
// step of 20, but the shield goes from 101400 to 101440 and gathering from 101406 to 101441. A new
// bonus needs each of its keys written out.
inline constexpr const char* bonusShieldSummary = "101440";
inline constexpr const char* bonusShieldExplained = "137435";
inline constexpr const char* bonusAttack = "101401";
inline constexpr const char* bonusAttackSummary = "101421";
inline constexpr const char* bonusAttackExplained = "137432";
inline constexpr const char* bonusDefence = "101402";
inline constexpr const char* bonusDefenceSummary = "101422";
inline constexpr const char* bonusDefenceExplained = "137433";
inline constexpr const char* bonusFog = "101403";
inline constexpr const char* bonusFogSummary = "101423";
inline constexpr const char* bonusFogExplained = "101446";
inline constexpr const char* bonusRations = "101405";
inline constexpr const char* bonusRationsSummary = "101425";
inline constexpr const char* bonusRationsExplained = "101447";
inline constexpr const char* bonusFalseArmy = "101412";
inline constexpr const char* bonusFalseArmySummary = "101434";
inline constexpr const char* bonusFalseArmyExplained = "101449";
inline constexpr const char* bonusGathering = "101406";
inline constexpr const char* bonusGatheringSummary = "101441";
inline constexpr const char* bonusGatheringExplained = "137434";
inline constexpr const char* bonusMarchSize = "101413";
inline constexpr const char* bonusMarchSizeSummary = "101442";
inline constexpr const char* bonusMarchSizeExplained = "101450";
// This bonus has a name and a summary but no Explained constant, and so have blessing, rare items
// and territory below. Code that handles bonuses alike must allow for two texts as well as three.
inline constexpr const char* bonusProtection = "101414";
inline constexpr const char* bonusProtectionSummary = "101436";
inline constexpr const char* bonusBlessing = "101415";
inline constexpr const char* bonusBlessingSummary = "101437";
inline constexpr const char* bonusRareItems = "jc000042";
inline constexpr const char* bonusRareItemsSummary = "jc000043";
inline constexpr const char* cityDefenceSummary = "X000253";
inline constexpr const char* bonusTerritory = "X000279";
inline constexpr const char* bonusTerritorySummary = "X000280";
inline constexpr const char* cityIsFree = "X000282";
inline constexpr const char* cityOccupationSummary = "X000284";
inline constexpr const char* onAllianceTerritory = "X000299";
inline constexpr const char* outsideAllianceTerritory = "X000300";
// The look has three keys in a row, 101455 to 101457. The next number, 101458, belongs to
// usualCityLook in Bag.h and is not a fourth text of this group.
inline constexpr const char* cityLook = "101455";
inline constexpr const char* cityLookSummary = "101456";
inline constexpr const char* cityLookExplained = "101457";

// Advice
inline constexpr const char* adviceUpgradeMusterYard = "X000162";
inline constexpr const char* adviceResearch = "X000163";
inline constexpr const char* adviceRaiseLordLevel = "X000164";
inline constexpr const char* adviceWearEquipment = "X000165";
// Breaks the run that starts at X000162. Counting on from there would give X000166 for this fifth
// piece of advice, while its key is 102006, so advice has to be chosen by constant and not by
// arithmetic.
inline constexpr const char* adviceForge = "102006";
inline constexpr const char* adviceHuntMonsters = "X000167";
inline constexpr const char* adviceVisitStore = "X000245";
inline constexpr const char* dailyTaskList = "X000190";
inline constexpr const char* adviceRaiseVipLevel = "X000246";
inline constexpr const char* adviceTradingPost = "102004";
inline constexpr const char* adviceCollectFromVillage = "3110125";
inline constexpr const char* adviceEvents = "133000";
inline constexpr const char* adviceCampaign = "W000600";
inline constexpr const char* adviceMilitia = "102012";
inline constexpr const char* talentsTitle = "S000323";
inline constexpr const char* adviceTrainSoldiers = "133118";
inline constexpr const char* adviceActivateVip = "103003";
inline constexpr const char* adviceNoMusterYard = "X000172";
// A key made of words among keys made of digits. Keys must stay strings throughout, since this one
// has no numeric form.
inline constexpr const char* adviceNoBarracks = "advice_no_barracks";
inline constexpr const char* adviceNoAcademy = "X000170";
inline constexpr const char* adviceAcademyIsUpgrading = "X000249";
inline constexpr const char* adviceNoForge = "X000171";
inline constexpr const char* adviceNoTradingPost = "X000248";
inline constexpr const char* adviceNoIronMine = "2000009";

// Features that open
inline constexpr const char* featureIsOpen = "S000297";

// For the layouts
inline constexpr const char* researchIntroduction = "121990";
inline constexpr const char* scholarsAreIdle = "120154";
inline constexpr const char* followAdvice = "advice_go";
inline constexpr const char* newFeatures = "S000294";

}  // namespace Text
