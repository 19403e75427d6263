/*
 * Converts text between encodings, and trims and shortens it without tearing apart what a reader
 * sees as one sign, such as a letter and its accent. Invalid UTF-8 is replaced before it is
 * converted, since the library's conversions throw on it. HarfBuzz decides in signsOf which
 * characters belong together, and beginningOf cuts only between the signs found there.
 */
#include "engine/base/Unicode.h"

#include <algorithm>
#include <fribidi.h>
#include <hb.h>
#include <iterator>
#include <utf8.h>

namespace engine {

namespace {

/// Spaces of all widths, line breaks, and characters that fill no room.
bool isBlank(char32_t c) {
    // Both ends belong to a range, so the first one covers the control characters and the space.
    constexpr std::pair<char32_t, char32_t> blanks[] = {
        {0, ' '},         {0x7F, 0xA0},     {0xAD, 0xAD},     {0x115F, 0x1160}, {0x1680, 0x1680},
        {0x180E, 0x180E}, {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800},
        {0x3000, 0x3000}, {0x3164, 0x3164}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0},
    };
    return std::ranges::any_of(blanks, [c](auto& range) { return c >= range.first && c <= range.second; });
}

/// No character below it joins another one.
constexpr char32_t firstMark = 0x300;

/// Shapes nothing, but knows which characters belong together.
hb_font_t* fontWithoutLetters() {
    static hb_font_t* const font = hb_font_create(hb_face_builder_create());
    return font;
}

}  // namespace

std::string trimmed(std::string_view text) {
    auto characters = charactersOf(text);
    auto start = std::ranges::find_if_not(characters, isBlank);
    // The search backwards stops at `start`: text of nothing but blanks gives an empty range.
    auto end = std::find_if_not(characters.rbegin(), std::make_reverse_iterator(start), isBlank).base();
    return utf8::utf32to8(std::u32string(start, end));
}

std::u32string charactersOf(std::string_view text) { return utf8::utf8to32(utf8::replace_invalid(text)); }

std::vector<std::u32string_view> signsOf(std::u32string_view text) {
    std::vector<std::u32string_view> signs;
    // Empty text leaves here too, without signs.
    if (std::ranges::all_of(text, [](char32_t c) { return c < firstMark; })) {
        for (size_t i = 0; i < text.size(); ++i) signs.push_back(text.substr(i, 1));
        return signs;
    }
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), 0, int(text.size()));
    // Left to right for every script, since the loop below needs clusters that rise.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, HB_SCRIPT_COMMON);
    // Otherwise invisible characters such as joiners could be dropped from the result.
    hb_buffer_set_flags(buffer, HB_BUFFER_FLAG_PRESERVE_DEFAULT_IGNORABLES);
    hb_shape(fontWithoutLetters(), buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* characters = hb_buffer_get_glyph_infos(buffer, &count);
    // A cluster is the index of its sign's first character: 0, 0, 2 over three characters gives a
    // sign of two and one of one. The extra last round closes the final sign at the text's end.
    for (size_t start = 0, i = 1; i <= count; ++i) {
        size_t next = i < count ? characters[i].cluster : text.size();
        if (next == start) continue;
        signs.push_back(text.substr(start, next - start));
        start = next;
    }
    // The signs look into `text`, not into the buffer, and are valid only as long as that text.
    hb_buffer_destroy(buffer);
    return signs;
}

std::u32string_view beginningOf(std::u32string_view text, size_t mostCharacters) {
    if (text.size() <= mostCharacters) return text;
    size_t length = 0;
    // One character beyond the limit shows whether the last sign goes on. With a limit of 1, a
    // letter and its accent form a sign of 2, and nothing is kept.
    for (auto sign : signsOf(text.substr(0, mostCharacters + 1))) {
        if (length + sign.size() > mostCharacters) break;
        length += sign.size();
    }
    return text.substr(0, length);
}

std::string beginningOf(std::string_view text, size_t mostCharacters) {
    return utf8::utf32to8(beginningOf(charactersOf(text), mostCharacters));
}

bool isWrittenMark(char32_t character) {
    auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
    // Variation selectors are marks by category, but only choose how the character before them
    // looks.
    bool choosesLook = (character >= 0xFE00 && character <= 0xFE0F) || character >= 0xE0100;
    return !choosesLook &&
           (category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK || category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK);
}

bool runsRightToLeft(std::u32string_view line) {
    auto isStrong = [](char32_t c) { return FRIBIDI_IS_STRONG(fribidi_get_bidi_type(c)); };
    // Digits and spaces aren't strong: a line of these alone counts as left to right.
    auto first = std::ranges::find_if(line, isStrong);
    return first != line.end() && FRIBIDI_IS_RTL(fribidi_get_bidi_type(*first));
}

std::u16string utf16Of(std::string_view text) { return utf8::utf8to16(utf8::replace_invalid(text)); }

std::string utf8Of(std::u16string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        bool high = character >= 0xD800 && character < 0xDC00;
        // A pair makes one character: D83D DE00 gives 10000 + F400 + 200 = 1F600, all in
        // hexadecimal. Half a pair alone becomes the replacement character, as UTF-8 can't hold
        // it.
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
