#pragma once

// Names of the texts in assets/texts/login.ini
namespace Text {

inline constexpr const char* newVersionInStore = "login_error_client_ver_must";
inline constexpr const char* askToFetchUpdate = "S000103";
inline constexpr const char* loggedOutWhileAway = "login_was_away";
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
inline constexpr const char* kingdomCannotBeEntered = "E100111";
inline constexpr const char* accountIsUnknown = "102384";
inline constexpr const char* cityCouldNotLoad = "114141";
inline constexpr const char* askToReloadCity = "E100093";

}  // namespace Text
