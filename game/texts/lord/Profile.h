/*
 * Holds the keys for the lord's profile: talents, equipment, stamina, and the portrait with its
 * photo. Some neighbouring numbers are declared elsewhere, so check the other headers in namespace
 * Text before taking a number that looks free.
 */
#pragma once

// Names of the texts in assets/texts/lord/profile.ini
namespace Text {

// The trees of talents
inline constexpr const char* freeTalentPoints = "105032";
inline constexpr const char* learnTalent = "105445";
inline constexpr const char* resetTalentPoints = "105447";
inline constexpr const char* askToResetTalents = "105453";
inline constexpr const char* noTalentPointsLeft = "S000098";
inline constexpr const char* talentNeeds = "talent_needs";
// talent_needs, the key above, is the beginning of this one. A lookup must compare the whole key,
// since a match on the first twelve characters would fit both.
inline constexpr const char* talentNeedsOneOf = "talent_needs_one_of";
inline constexpr const char* skillsOfLord = "X000293";
inline constexpr const char* skillFromLevel = "X000294";
// Differs from skillFromLevel by its last word only; the keys are X000301 and X000294.
inline constexpr const char* skillFromLevelOn = "X000301";

// The profile
inline constexpr const char* equipmentPlaceClosed = "119023";
inline constexpr const char* equipmentPlaceNeedsCastle = "111659";
inline constexpr const char* equipmentIsHidden = "113802";
inline constexpr const char* staminaGainedOverTime = "103704";
inline constexpr const char* attacksUseStamina = "103049";

// Portraits and photos
inline constexpr const char* askToBuyPortrait = "105225";
inline constexpr const char* askToReplacePhoto = "105749";
inline constexpr const char* photoSentRecently = "105769";
inline constexpr const char* photosAreForbidden = "105770";
inline constexpr const char* photoReceived = "105771";
inline constexpr const char* photosNeedCastleLevel = "105776";
inline constexpr const char* photoRules = "105779";
inline constexpr const char* useOwnPhoto = "4100000";
// The eight keys from 4100000 to 4100007 lie in three places: 4100001 and 4100002 are with the
// texts for the layouts below, and 4100005 is pictureNotAccepted in Lord.h.
inline constexpr const char* photoShownAfterReview = "4100003";
inline constexpr const char* photoNotSent = "4100004";
inline constexpr const char* photoInReview = "4100006";
inline constexpr const char* photoStillInReview = "4100007";

// A new level
inline constexpr const char* myLordReachedLevel = "107087";
inline constexpr const char* inviteToBuildNearby = "107088";

// For the layouts
inline constexpr const char* talentsWar = "128000";
inline constexpr const char* talentsEconomy = "128001";
inline constexpr const char* talentsSupport = "128002";
inline constexpr const char* learnAllTalentLevels = "S000166";
inline constexpr const char* wearsNoMedal = "113987";
// For the five constants that begin with profile here, the key is the name in lower case with an
// underscore between the words, as in profile_portrait.
inline constexpr const char* profilePortrait = "profile_portrait";
inline constexpr const char* profileSettings = "profile_settings";
inline constexpr const char* profileAchievements = "profile_achievements";
inline constexpr const char* profileGifts = "profile_gifts";
inline constexpr const char* profileDetails = "profile_details";
inline constexpr const char* takePhoto = "4100001";
inline constexpr const char* chooseFromAlbum = "4100002";
// 105035 is a different text from freeTalentPoints, 105032.
inline constexpr const char* newTalentPoints = "105035";

}  // namespace Text
