#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Translates between the encodings of text. Broken characters become U+FFFD, so that no text from outside can stop the program.
std::u16string utf16Of(std::string_view utf8);
std::string utf8Of(std::u16string_view utf16);

/// A text without the blanks at both its ends, whatever script they come from: nothing is left of a text that nobody can see.
std::string trimmed(std::string_view utf8);

/// Characters of a text from outside; broken ones become U+FFFD.
std::u32string charactersOf(std::string_view utf8);

/// The signs of a text as a reader sees them. One may take several characters: a family, a flag, a letter with its accents.
std::vector<std::u32string_view> signsOf(std::u32string_view text);
/// The first whole signs of a text that take no more than so many characters.
std::u32string_view beginningOf(std::u32string_view text, size_t mostCharacters);
std::string beginningOf(std::string_view utf8, size_t mostCharacters);
/// Whether a character is an accent or a vowel sign, which is written after its letter.
bool isWrittenMark(char32_t character);

/// Whether a line begins with Arabic, Hebrew or the like, so that it is read from its right end.
bool runsRightToLeft(std::u32string_view line);

}  // namespace engine
