#include "engine/base/Unicode.h"

#include <algorithm>
#include <iterator>
#include <utf8.h>

namespace engine {

namespace {

/// Spaces of all widths, line breaks, and characters that fill no room.
bool isBlank(char32_t c) {
    constexpr std::pair<char32_t, char32_t> blanks[] = {
        {0, ' '},         {0x7F, 0xA0},     {0xAD, 0xAD},     {0x115F, 0x1160}, {0x1680, 0x1680},
        {0x180E, 0x180E}, {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800},
        {0x3000, 0x3000}, {0x3164, 0x3164}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0},
    };
    return std::ranges::any_of(blanks, [c](auto& range) { return c >= range.first && c <= range.second; });
}

}  // namespace

std::string trimmed(std::string_view text) {
    auto characters = utf8::utf8to32(utf8::replace_invalid(text));
    auto start = std::ranges::find_if_not(characters, isBlank);
    auto end = std::find_if_not(characters.rbegin(), std::make_reverse_iterator(start), isBlank).base();
    return utf8::utf32to8(std::u32string(start, end));
}

std::u16string utf16Of(std::string_view text) {
    std::string valid;
    utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(valid));
    return utf8::utf8to16(valid);
}

std::string utf8Of(std::u16string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        bool high = character >= 0xD800 && character < 0xDC00;
        if (high && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000) {
            character = 0x10000 + ((character - 0xD800) << 10) + (text[++i] - 0xDC00);
        } else if (character >= 0xD800 && character < 0xE000) {
            character = 0xFFFD;
        }
        utf8::append(character, std::back_inserter(result));
    }
    return result;
}

}  // namespace engine
