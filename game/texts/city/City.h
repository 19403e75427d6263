/*
 * Names the texts of the city's rooms and their buttons, one constant to a key. The keys come from
 * several series and some are words, so the place of a line means nothing and lines can be
 * reordered without changing a value.
 */
#pragma once

// Names of the texts in assets/texts/city/city.ini
namespace Text {

// The city and the buttons of its rooms
inline constexpr const char* roomUpgrade = "113184";
inline constexpr const char* buildHere = "115332";
inline constexpr const char* speedUp = "104903";
inline constexpr const char* roomUseItems = "X000065";
inline constexpr const char* roomArmy = "110172";
inline constexpr const char* castleTaxes = "X000094";
inline constexpr const char* trainSoldiers = "102131";
inline constexpr const char* roomPromote = "X000085";
// Keys made of words, such as lianjin, zhizuo and keyan, are as fixed as the numbered ones. Keep
// the spelling even where the constant beside it is in English.
inline constexpr const char* roomAlchemy = "lianjin";
inline constexpr const char* roomCraft = "zhizuo";
inline constexpr const char* healWounded = "102147";
inline constexpr const char* roomForge = "101356";
inline constexpr const char* roomMaterials = "111650";
inline constexpr const char* academyResearch = "keyan";
inline constexpr const char* watchtowerIntelligence = "102278";
inline constexpr const char* roomCampaign = "S000047";
inline constexpr const char* signInDaily = "133187";
inline constexpr const char* cityBonuses = "102282";
inline constexpr const char* roomAlliedTroops = "X000182";
inline constexpr const char* roomEquipment = "X000160";
inline constexpr const char* buildingDetails = "105384";
inline constexpr const char* opensAtLevel = "102118";
inline constexpr const char* campaignOpensAtLevel = "S000278";
inline constexpr const char* askToFinishNow = "102283";
inline constexpr const char* buildAcademyFirst = "X000004";

}  // namespace Text
