#include "engine/draw/text/Shaping.h"

#include <hb.h>

namespace engine {

namespace {

/// Characters that one face draws together.
struct Stretch {
    size_t end;
    uint16_t face;
    hb_script_t script;
};

hb_script_t scriptOf(char32_t character) { return hb_unicode_script(hb_unicode_funcs_get_default(), character); }

/// Digits, emoji, marks and the like, which stand in texts of all scripts.
bool isOfAnyScript(hb_script_t script) {
    return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
}

/// Accents, vowel signs and frames are drawn with the letter before them.
bool isMark(char32_t character) {
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
        case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
        case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
        case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK: return true;
        default: return false;
    }
}

/// What joins or parts characters, unseen.
bool isFormat(char32_t character) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), character) == HB_UNICODE_GENERAL_CATEGORY_FORMAT;
}

/// The face that draws a letter with its marks: the letter's own, or that of a mark which the letter's own lacks, if it has the
/// letter, too.
uint16_t faceOf(Font& font, std::u32string_view text, size_t letter, size_t end) {
    uint16_t face = font.letter(text[letter]).face;
    for (size_t i = letter + 1; i < end && isMark(text[i]); ++i) {
        uint16_t other = font.letter(text[i]).face;
        hb_codepoint_t shape = 0;
        if (other != face && hb_font_get_nominal_glyph(Fonts::shared().shaper(other), text[letter], &shape)) return other;
    }
    return face;
}

Stretch stretchFrom(Font& font, std::u32string_view text, size_t start, size_t end) {
    Stretch stretch{start, faceOf(font, text, start, end), HB_SCRIPT_COMMON};
    for (; stretch.end < end; ++stretch.end) {
        char32_t character = text[stretch.end];
        bool follows = stretch.end > start && (isMark(character) || isFormat(character));
        if (!follows && faceOf(font, text, stretch.end, end) != stretch.face) break;
        hb_script_t script = scriptOf(character);
        if (isOfAnyScript(script)) continue;
        if (stretch.script != HB_SCRIPT_COMMON && stretch.script != script) break;
        stretch.script = script;
    }
    return stretch;
}

void addLetters(std::vector<ShapedLetter>& letters, hb_buffer_t* buffer, uint16_t face, bool fromRight) {
    unsigned count = 0;
    const hb_glyph_info_t* shapes = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    auto unitsPerSize = float(hb_face_get_upem(hb_font_get_face(Fonts::shared().shaper(face))));
    for (unsigned i = 0; i < count; ++i) {
        unsigned next = fromRight ? count - 1 - i : i;  // the shaper gives letters from left to right
        auto& place = places[next];
        Letter letter{face, uint16_t(shapes[next].codepoint), float(place.x_advance) / unitsPerSize};
        Vec2 offset = Vec2{float(place.x_offset), float(place.y_offset)} * (1 / unitsPerSize);
        letters.push_back({letter, offset, shapes[next].cluster});
    }
}

}  // namespace

bool isShaped(char32_t character) {
    // Accents and other marks, the scripts from Hebrew to Tibetan, Khmer, Mongolian, parts of Korean syllables, characters that
    // join or part others unseen, ready forms of Arabic, and flags.
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0x300, 0x36F},   {0x483, 0x489},     {0x590, 0x109F},    {0x1100, 0x11FF},   {0x135D, 0x135F}, {0x1700, 0x1CFF},
        {0x1DC0, 0x1DFF}, {0x200B, 0x200F},   {0x202A, 0x202E},   {0x2060, 0x206F},   {0x20D0, 0x20FF}, {0x302A, 0x302F},
        {0x3099, 0x309A}, {0xA66F, 0xA67D},   {0xA800, 0xABFF},   {0xD7B0, 0xD7FF},   {0xFB1D, 0xFDFF}, {0xFE20, 0xFE2F},
        {0xFE70, 0xFEFF}, {0x10A00, 0x11FFF}, {0x1F1E6, 0x1F1FF}, {0xE0000, 0xE0FFF},
    };
    bool isChinese = character > 0x309A && character < 0xA66F;  // a quick answer for most texts beyond Latin ones
    if (isChinese) return false;
    for (auto& [first, last] : ranges) {
        if (character < first) return false;
        if (character <= last) return true;
    }
    return false;
}

std::vector<ShapedLetter> shapedLetters(Font& font, std::u32string_view text, size_t start, size_t end, bool fromRight) {
    static hb_buffer_t* const buffer = hb_buffer_create();
    std::vector<ShapedLetter> letters;
    while (start < end) {
        auto stretch = stretchFrom(font, text, start, end);
        hb_font_t* shaper = Fonts::shared().shaper(stretch.face);
        if (!shaper) return letters;
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), unsigned(start),
                            int(stretch.end - start));
        hb_buffer_set_direction(buffer, fromRight ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, stretch.script);
        hb_shape(shaper, buffer, nullptr, 0);
        addLetters(letters, buffer, stretch.face, fromRight);
        start = stretch.end;
    }
    return letters;
}

}  // namespace engine
