#pragma once

#include <string>
#include <string_view>

/// Texts counted and cut by characters instead of bytes: limits for names and chat, shortened labels.
namespace Utf8Utils {

/// How many bytes the first character of a text takes, judged by its first byte: 1 to 4.
int fetch_utf_length(std::string_view text);
/// The number of characters.
int strlen(std::string_view text);
/// Returns up to `count` characters after the first `start`.
std::string utf8sub(std::string_view text, int start, int count);
/// What is left when the player deletes the last sign, which may be several characters.
std::string withoutLast(std::string_view text);
/// The first character of a text, which goes on with the next.
std::string_view takeCharacter(std::string_view& rest);

// Nothing in the game calls these.
/// " 41 0A", for the log.
std::string byteToHexStr(std::string_view bytes);

}  // namespace Utf8Utils
