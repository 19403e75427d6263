/*
 * Gathers the text keys for wearing, forging, combining and breaking up equipment, and for
 * materials and artifacts. Steps of one action are spread over several groups, so following an
 * action such as forging from question to result means reading the whole header. The keys remain
 * plain C strings: comparing two of them with == compares addresses, and comparing their letters
 * takes strcmp or a string type.
 */
#pragma once

// Names of the texts in assets/texts/items/equipment.ini
namespace Text {

// Wearing and forging
inline constexpr const char* wearingNeedsHigherLevel = "119040";
inline constexpr const char* silverAfterNumber = "107514";
inline constexpr const char* chatNewEquipment = "X000295";
inline constexpr const char* newsOfForgedEquipment = "111666";
inline constexpr const char* newsOfCraftedMaterial = "111667";
inline constexpr const char* newsOfCelebration = "111668";
inline constexpr const char* takeOffEquipment = "119003";
// Six pieces to wear run from 119014 for the weapon to 119019 for the ring. Counting one further
// gives 119020, which is notEnoughMaterials, and the crystal is 111664, so an index is valid from
// 0 to 5 at most.
inline constexpr const char* equipmentWeapon = "119014";
inline constexpr const char* equipmentHelmet = "119015";
inline constexpr const char* equipmentCoat = "119016";
inline constexpr const char* equipmentTrousers = "119017";
inline constexpr const char* equipmentBoots = "119018";
inline constexpr const char* equipmentRing = "119019";
inline constexpr const char* equipmentCrystal = "111664";
inline constexpr const char* putOnEquipment = "119027";
inline constexpr const char* nothingWornHere = "119042";
inline constexpr const char* askToCollectForged = "119060";
// Speaks of a forge but stands outside the 119 numbers used by the forge group, with the key
// X000064.
inline constexpr const char* equipmentNeedsForge = "X000064";

// The forge
inline constexpr const char* forgeEquipment = "119006";
inline constexpr const char* chooseWhatToForge = "119008";
inline constexpr const char* noNewsOfForging = "119010";
inline constexpr const char* forgeTitle = "119012";
inline constexpr const char* notEnoughMaterials = "119020";
inline constexpr const char* askToFinishForging = "119034";
// The numbers around it concern wearing: 119040 is wearingNeedsHigherLevel and 119042
// nothingWornHere. Only this one is a question about forging.
inline constexpr const char* askToForgeUnwearable = "119041";
inline constexpr const char* askToConsumeEquipment = "119050";
// Separate from chatNewEquipment, X000295, and followed in number by tellAllianceOfEquipment,
// 111661, in the last group.
inline constexpr const char* chatEquipmentForged = "111660";

// The bag
inline constexpr const char* equipmentBag = "119007";
// Breaking up equipment spans two groups in key order: 119052 is breakUpEquipment, 119053 this
// question, 119054 equipmentBrokenUp and 119055 materialsReceived.
inline constexpr const char* askToBreakEquipment = "119053";
inline constexpr const char* materialsReceived = "119055";
inline constexpr const char* propertiesCountWhenWorn = "119057";
inline constexpr const char* materialCombiningRule = "119078";
inline constexpr const char* noEquipmentToCombine = "119080";
inline constexpr const char* askToSellCrystal = "111657";
inline constexpr const char* lowestQualityMaterial = "111662";
inline constexpr const char* materialPlusOne = "111663";

// Artifacts
inline constexpr const char* artifactCrafted = "119032";
inline constexpr const char* artifactLastsHours = "S000013";
// The artifact keys continue in the last group, where artifactsTitle is S000012 and noArtifacts
// S000019, on either side of S000013 and this S000018.
inline constexpr const char* chooseVillageArtifact = "S000018";
inline constexpr const char* askToReplaceArtifact = "X000250";

// For the layouts
inline constexpr const char* recommendedEquipment = "qsd0056";
inline constexpr const char* getMoreEquipment = "S000332";
// Follows askToFinishForging, 119034, in number; wearFinishedEquipment, 119036, comes next.
inline constexpr const char* equipmentIsFinished = "119035";
inline constexpr const char* wearFinishedEquipment = "119036";
inline constexpr const char* equipmentLacksMaterials = "119077";
inline constexpr const char* tellAllianceOfEquipment = "111661";
inline constexpr const char* forgeMaterials = "119026";
inline constexpr const char* equipmentTitle = "119051";
// The words equip_now and equip_change shorten what the constants spell out, so searching the ini
// file for equipment_ does not find them.
inline constexpr const char* wornEquipment = "equip_now";
inline constexpr const char* changeEquipment = "equip_change";
inline constexpr const char* breakUpEquipment = "119052";
inline constexpr const char* equipmentBrokenUp = "119054";
inline constexpr const char* equipmentProperties = "119056";
inline constexpr const char* materialTitle = "material_title";
inline constexpr const char* artifactsTitle = "S000012";
inline constexpr const char* noArtifacts = "S000019";
inline constexpr const char* combineArtifactsExplained = "S000355";

}  // namespace Text
