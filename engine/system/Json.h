#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

namespace engine {

/// Deeper than any data of the game. What comes from outside is refused beyond, since whoever walks through it does so by
/// recursion.
inline constexpr size_t deepestNesting = 100;

/// The value that a JSON text stands for (a dictionary, an array or a plain value), or null when the text is broken.
Object* parseJson(std::string_view text);
/// The dictionary that a JSON text stands for; an empty one when the text is something else.
Dictionary* parseJsonDictionary(std::string_view text);
/// The parser's number for what is wrong with a text; 0 when nothing is.
int jsonErrorIn(std::string_view text);
std::string writeJson(const Object* value);

}  // namespace engine
