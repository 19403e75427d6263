#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"

#include <string>
#include <string_view>
#include <vector>

/// Texts cut, joined and compared.
namespace CCCommonUtils {

/// The object as a dictionary; an empty one when it is something else.
engine::Dictionary* castDict(engine::Object* object);

/// The pieces between separators, empty ones dropped. Every character of the separator separates.
std::vector<std::string> splitString(std::string_view text, std::string_view separator);
/// The pieces between occurrences of the whole separator, empty ones included.
std::vector<std::string> split(std::string_view text, std::string_view separator);
/// The text with every occurrence of a pattern replaced; what is put in is not searched again.
std::string replaceString(std::string_view text, std::string_view from, std::string_view to);
/// A name of a numbered series: the pattern with the number in the place of its "%d".
std::string numbered(std::string_view pattern, int number);

/// The place that a text such as "320;400" names: its first piece and its last.
engine::Vec2 getPointByString(std::string_view text, std::string_view separator);

/// The MD5 digest of a text, in lower-case hexadecimal digits.
std::string md5(std::string_view text);

/// Compares versions such as "1.10.2" number by number, the most significant first: negative, 0 or positive.
int compareVersions(std::string_view left, std::string_view right);

// Nothing in the game calls these.
/// Returns part of a text, counted in characters.
std::string subStrByUtf8(std::string_view text, int start, int length);

}  // namespace CCCommonUtils
