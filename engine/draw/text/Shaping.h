#pragma once

#include "engine/draw/text/Fonts.h"

#include <string_view>
#include <vector>

namespace engine {

/// A letter in the form and at the place that its neighbours give it. Lengths are shares of the font's size.
struct ShapedLetter {
    Letter letter;
    Vec2 offset;       // from where it would stand alone
    size_t character;  // the first one that it stands for; letters that stand for the same ones belong together
};

/// Whether a character may change its form or place among its neighbours, or theirs. Latin, Cyrillic, Chinese and the like do
/// not.
bool isShaped(char32_t character);

/// The letters of a word within a text, in reading order.
std::vector<ShapedLetter> shapedLetters(Font& font, std::u32string_view text, size_t start, size_t end, bool fromRight);

}  // namespace engine
