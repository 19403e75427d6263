/*
 * Gives readable C++ names to the keys of the login texts, so that code which shows a message can
 * name its meaning rather than a code such as S000228. Each constant holds the key, not the
 * wording that a player reads. Because the constants are inline constexpr, several source files
 * can include the header without a clash at link time. The other text headers reopen the namespace
 * Text, so a name added here must not be in use there.
 */
#pragma once

// Names of the texts in assets/texts/login.ini
namespace Text {

inline constexpr const char* newVersionInStore = "login_error_client_ver_must";
inline constexpr const char* askToFetchUpdate = "S000103";
inline constexpr const char* loggedOutWhileAway = "login_was_away";
// Open, busy, full and closed run from S000228 to S000231 in this order. A swapped digit still
// compiles and would tell the player the wrong state.
inline constexpr const char* kingdomIsOpen = "S000228";
inline constexpr const char* kingdomIsBusy = "S000229";
inline constexpr const char* kingdomIsFull = "S000230";
inline constexpr const char* kingdomIsClosed = "S000231";
inline constexpr const char* numberedKingdom = "S000232";
inline constexpr const char* onlyResidentsMayEnter = "S000233";
inline constexpr const char* youAreInKingdom = "S000234";
inline constexpr const char* chooseYourKingdom = "S000348";
inline constexpr const char* noticeJoinUs = "X000173";
inline constexpr const char* enterGame = "X000174";
inline constexpr const char* enterWithFacebook = "X000360";
inline constexpr const char* playAsGuest = "X000361";
inline constexpr const char* whereYouPlay = "105211";
inline constexpr const char* allKingdoms = "132023";
inline constexpr const char* accountUsedElsewhere = "E100083";
inline constexpr const char* stillLookingForServer = "E100085";
inline constexpr const char* kingdomListIsEmpty = "E100092";
inline constexpr const char* accountIsClosed = "E100094";
inline constexpr const char* deviceCannotLogIn = "110093";
inline constexpr const char* kingdomCannotBeEntered = "E100111";
inline constexpr const char* accountIsUnknown = "102384";
inline constexpr const char* logInFailedWithCode = "login_failed_with_code";
inline constexpr const char* cityCouldNotLoad = "114141";
inline constexpr const char* askToReloadCity = "E100093";

// For the layouts
inline constexpr const char* gameMotto = "login_motto";
// The key says server where the constant says kingdom. The two are independent, so renaming the
// constant must leave the string as it is.
inline constexpr const char* changeKingdom = "login_change_server";
inline constexpr const char* noticeTitle = "login_notice";
inline constexpr const char* noticeReadMore = "login_read_more";
inline constexpr const char* gatesAreOpening = "S000338";
inline constexpr const char* takeBreaks = "S000339";
inline constexpr const char* thisKingdom = "this_kingdom";
inline constexpr const char* skipIntroduction = "qsd0059";
inline constexpr const char* introductionLine1 = "qsd0060";
inline constexpr const char* introductionLine2 = "qsd0061";
inline constexpr const char* introductionLine3 = "qsd0062";
inline constexpr const char* introductionLine4 = "qsd0063";
inline constexpr const char* introductionLine5 = "qsd0064";
inline constexpr const char* introductionLine6 = "qsd0065";
inline constexpr const char* introductionLine7 = "qsd0066";
inline constexpr const char* introductionLine8 = "qsd0067";
inline constexpr const char* introductionLine9 = "qsd0068";
inline constexpr const char* introductionLine10 = "qsd0069";
inline constexpr const char* introductionLine11 = "qsd0070";
inline constexpr const char* introductionLine12 = "qsd0071";
inline constexpr const char* introductionLine13 = "qsd0072";
inline constexpr const char* introductionLine14 = "qsd0073";
inline constexpr const char* introductionLine15 = "qsd0074";
inline constexpr const char* introductionLine16 = "qsd0075";

}  // namespace Text
