#pragma once

#include <string>
#include <string_view>

/// "(RVN)Rowena", or the name alone for somebody in no alliance.
std::string nameWithAlliance(std::string_view abbreviation, std::string_view name);
/// The first characters of a text, and "..." if there were more.
std::string shortened(std::string_view text, int mostCharacters);

/// The length of a name. A letter of an alphabet counts one; a sign that stands for a word or a syllable counts two.
int lettersIn(std::string_view name);
/// The fewest letters of what a lord or an alliance is called, and the most.
inline constexpr int fewestLettersInName = 3, mostLettersInLordName = 10, mostLettersInAllianceName = 16;
bool hasLengthOfAllianceName(std::string_view name);

// What players write may be of any length and hold any bytes.

/// The most characters that are shown of a message, and of a name.
inline constexpr int longestShownMessage = 3000, longestShownName = 30;
inline constexpr size_t longestCharacter = 4;  // in bytes

/// Shortens what a player has written to as much as is shown, in sound characters.
std::string readable(std::string_view written, int mostCharacters = longestShownMessage);
/// What a player has written, so that it colours nothing where passages may be coloured.
std::string withoutMarkup(std::string_view written);
/// A player's, an alliance's or a kingdom's name as it may stand in news, which roll by and may be coloured.
std::string nameInNews(std::string_view name);
