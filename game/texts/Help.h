#pragma once

// Names of the texts in assets/texts/help.ini
namespace Text {

// What the question marks explain, by the topics in Support.h
inline constexpr const char* helpOnTopic = "help_title";

// For a player whose account has been closed
inline constexpr const char* whyAccountsAreClosed = "help_ban";

}  // namespace Text
