/*
 * Gives names to the keys of the HUD's texts, so that code can write Text::questsTitle instead of
 * a bare key. The values are keys to look up, not words to show: changing one picks another text,
 * while renaming a constant affects only the code that uses it. As the constants are inline, many
 * source files can include them without defining them twice.
 */
#pragma once

// Names of the texts in assets/texts/hud.ini
namespace Text {

// What lies around the scenes
inline constexpr const char* noVillageYet = "hud_no_village";
// The keys are strings even where they are all digits, because others contain letters.
inline constexpr const char* playerAlliance = "102161";
inline constexpr const char* sayHelloInChat = "105310";
inline constexpr const char* maximumLevel = "102183";
inline constexpr const char* resourceStoreIsFull = "102286";
inline constexpr const char* foreignKingdom = "138000";
// Related names need not have neighbouring keys: this one and the next are far apart, so a key
// cannot be worked out from the one beside it.
inline constexpr const char* moreQueues = "102162";
inline constexpr const char* fewerQueues = "103667";
// The letter and the zeros belong to the key and must be kept exactly.
inline constexpr const char* noWatchtowerForWarnings = "X000308";
inline constexpr const char* cityDefenceTitle = "X000251";
inline constexpr const char* putOutFireSoon = "X000252";
inline constexpr const char* luckyWheelRests = "111123";
inline constexpr const char* nothingToComment = "111096";

// The city's queues
inline constexpr const char* waveNumber = "S000298";
// Keys in a group follow no numeric order; the order of these lines has no effect.
inline constexpr const char* buildersAreIdle = "102295";
inline constexpr const char* vipBuildersFinishSooner = "103046";
inline constexpr const char* askToRehireBuilders = "102296";

// Quests, chat and notes
inline constexpr const char* questsTitle = "107500";
inline constexpr const char* questRewardWaits = "X000059";
inline constexpr const char* chatSticker = "105109";
inline constexpr const char* tapBuildingToMove = "102366";
inline constexpr const char* tapNewPlace = "102368";
inline constexpr const char* askToHideAdvice = "101202";

// The War of Kingdoms
inline constexpr const char* kingdomWarRoundEnds = "138046";
// Keys with gaps between them, so each has to be copied singly from the file of texts.
inline constexpr const char* kingdomWarCityReturns = "138072";
inline constexpr const char* askForNextRound = "138077";
inline constexpr const char* kingdomWarAgree = "138078";
inline constexpr const char* kingdomWarFightOn = "138079";
inline constexpr const char* kingdomWarIsEnding = "138092";

// What the button in the title bar explains
inline constexpr const char* campaignExplained = "X000061";
inline constexpr const char* artifactsExplained = "S000014";
inline constexpr const char* taxesExplained = "S000124";
// Alliances, hospital and territory each have two constants, a title and an explanation, whose
// keys follow one another: here S000129 and S000130. The other subjects around them have an
// explanation only.
inline constexpr const char* helpTitleAlliances = "S000129";
inline constexpr const char* alliancesExplained = "S000130";
inline constexpr const char* helpTitleHospital = "S000248";
inline constexpr const char* hospitalExplained = "S000249";
inline constexpr const char* helpTitleTerritory = "S000125";
inline constexpr const char* territoryExplained = "S000126";
inline constexpr const char* leaderboardsExplained = "108106";
inline constexpr const char* killsOfWeekExplained = "X000229";
inline constexpr const char* lossesOfWeekExplained = "S000253";
inline constexpr const char* enemyPlunderExplained = "S000254";
inline constexpr const char* enemyKillsExplained = "S000255";
inline constexpr const char* firstRoadExplained = "X000243";
inline constexpr const char* secondRoadExplained = "X000306";
// These five keys run without a gap from 106039 to 106043, yet each has a name of its own, so none
// is reached by counting.
inline constexpr const char* signInOnceDaily = "106039";
inline constexpr const char* signInSevenGifts = "106040";
inline constexpr const char* signInMissedDay = "106041";
inline constexpr const char* signInGiftDelivery = "106042";
inline constexpr const char* signInBindAccount = "106043";

// For the layouts
inline constexpr const char* toWorld = "hud_world";
// Word keys and numbered keys are mixed in this group; both kinds are plain strings to the code.
inline constexpr const char* toCity = "hud_city";
inline constexpr const char* openIdeas = "hud_ideas";
inline constexpr const char* openSettings = "hud_settings";
inline constexpr const char* openBag = "S000300";
inline constexpr const char* openMail = "101205";
inline constexpr const char* tapToFinishForFree = "102285";
inline constexpr const char* buildersRentedFor = "102298";
inline constexpr const char* currentAccount = "account_current";
inline constexpr const char* accountIdHint = "X000009";

}  // namespace Text
