/*
 * Names the text keys for the wars over the throne and the palaces: who holds a place, when
 * fighting starts and stops, the rules and the prizes. Names with "seat" stand beside separate
 * ones with "throne" and "palace", and each has its own key, so the choice between them lies with
 * the caller. The constants carry no wording and no formatting.
 */
#pragma once

// Names of the texts in assets/texts/world/wars.ini
namespace Text {

inline constexpr const char* seatOccupiedBy = "110028";
inline constexpr const char* seatKing = "110037";
inline constexpr const char* ruleKingdom = "110066";
inline constexpr const char* seatRally = "110067";
inline constexpr const char* seatWarEndsIn = "110071";
inline constexpr const char* seatNextWarBegins = "110072";
inline constexpr const char* seatFirstWarBegins = "110074";
inline constexpr const char* seatDetails = "110076";
inline constexpr const char* throneTrebuchet = "110081";
// Four keys cover two outcomes for two kinds of attacker: 110105 and 110106 for a seat that was
// taken, 110107 and 110108 for one that was held, each time the rally first and then the single
// lord. Code that picks one has to decide both questions.
inline constexpr const char* rallyTookSeatFrom = "110105";
inline constexpr const char* lordTookSeatFrom = "110106";
inline constexpr const char* seatHeldAgainstRally = "110107";
inline constexpr const char* seatHeldAgainstLord = "110108";
inline constexpr const char* seatReceivedTroops = "110109";
inline constexpr const char* lordOccupiedSeat = "110111";
inline constexpr const char* noBattleFoughtHere = "110115";
inline constexpr const char* kingNumber = "110132";
inline constexpr const char* ruledSince = "110133";
inline constexpr const char* noKingYet = "110135";
inline constexpr const char* throneDescription = "110136";
inline constexpr const char* buildingStillLocked = "115359";
inline constexpr const char* howItWorks = "138056";
inline constexpr const char* guardianNumber = "S000195";
inline constexpr const char* palacesTitle = "S000207";
inline constexpr const char* palaceIsOccupiedBy = "S000208";
inline constexpr const char* palaceIsNotOccupied = "S000209";
// Palaces have a single text for a war to come, while the seat has two, `seatNextWarBegins` and
// `seatFirstWarBegins`.
inline constexpr const char* palaceWarBeginsIn = "S000210";
inline constexpr const char* palaceWarEndsIn = "S000211";
inline constexpr const char* palaceIsGuardedBy = "S000215";
inline constexpr const char* palaceWaitsForGuardian = "S000216";
inline constexpr const char* choosePalaceGuardian = "S000219";
inline constexpr const char* tapPalaceToVisit = "S000220";
inline constexpr const char* palaceWarRules = "S000223";
inline constexpr const char* seatAppointingTimeLeft = "S000224";
inline constexpr const char* throneWarRules = "S000225";
inline constexpr const char* nobodyHoldsSeat = "S000226";
inline constexpr const char* palaceGuardians = "S000237";
inline constexpr const char* palaceHasNoGuardian = "S000244";
inline constexpr const char* askThroneWarMarch = "S000252";
inline constexpr const char* warPrizes = "S000256";
inline constexpr const char* askLatePalaceMarch = "S000262";
inline constexpr const char* throneWarPrizes = "S000264";
// The prefix is W here but S for `throneWarPrizes`, so neither key can be derived from the other.
inline constexpr const char* palaceWarPrizes = "W000305";
inline constexpr const char* warGoldForMembers = "war_gold_for_members";
inline constexpr const char* backToWarRules = "war_back_to_rules";
inline constexpr const char* noOwnTroopsHere = "war_no_own_troops";
inline constexpr const char* trebuchetDescription = "war_trebuchet_description";

// For the layouts
inline constexpr const char* kingsOfPalace = "110134";
inline constexpr const char* warHelp = "war_help";

}  // namespace Text
