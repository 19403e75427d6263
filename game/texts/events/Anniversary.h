/*
 * Lists the text keys for the anniversary's look back, numbered from 150000 to 150015 with gaps,
 * so the texts must be named one by one and not walked through by number.
 */
#pragma once

// Names of the texts in assets/texts/events/anniversary.ini
namespace Text {

inline constexpr const char* anniversaryGreeting = "150000";
inline constexpr const char* anniversaryLookBack = "150001";
inline constexpr const char* anniversaryFirstSoldiers = "150002";
inline constexpr const char* anniversaryFirstEvent = "150003";
inline constexpr const char* anniversaryWorldOpened = "150004";
inline constexpr const char* anniversaryLuckyWheel = "150005";
inline constexpr const char* anniversaryMonstersCame = "150006";
inline constexpr const char* anniversaryCityFounded = "150007";
inline constexpr const char* anniversaryFirstAttack = "150008";
// Follows 150008 directly although its key is 150010; 150009 has no constant here. A loop that
// counts upwards would ask for a key this header does not vouch for.
inline constexpr const char* anniversaryFirstDefence = "150010";
inline constexpr const char* anniversaryFirstRally = "150011";
inline constexpr const char* anniversaryThanks = "150012";
inline constexpr const char* anniversaryMyFirstYear = "150015";

// For the layouts
inline constexpr const char* anniversaryHeading = "m_headTxt";
// Its number falls between anniversaryThanks, 150012, and anniversaryMyFirstYear, 150015, although
// it is grouped apart from them. Look here too before giving 150013 to a new text.
inline constexpr const char* anniversaryTitle = "150013";

}  // namespace Text
