#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/Texture.h"

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

struct hb_font_t;

namespace engine {

class FontFaces;
class LetterAtlas;

/// A character's shape: the face that has it, its number there, and the way to the next one as a share of the font's size.
struct Letter {
    uint16_t face = 0;
    uint16_t shape = 0;
    float advance = 0;
};

/// Where a letter's picture lies in a texture that many letters share. Lengths are in pixels from the letter's origin on
/// the base line, y upwards.
struct LetterPicture {
    Texture* page = nullptr;  // null where there is nothing to see
    float left = 0, bottom = 0, right = 0, top = 0;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
};

/// A font, in any size. What its own face lacks comes from another installed one. Lengths are shares of the font's size.
class Font {
public:
    Font(FontFaces& faces, uint16_t face);

    const Letter& letter(char32_t character);
    /// How much closer (below 0) or wider apart two letters stand than their advance says.
    float kerning(const Letter& left, const Letter& right) const;

    float ascent = 0.93f;
    float descent = 0.24f;
    /// The border that belongs to the font's look; 0 for none.
    float outline = 0;
    Color4 outlineColor{0, 0, 0};

private:
    static constexpr size_t common = 0x250;  // Latin characters need no search

    FontFaces& m_faces;
    const uint16_t m_face;
    std::array<Letter, common> m_common;
    std::array<bool, common> m_commonKnown{};
    std::unordered_map<char32_t, Letter> m_others;
};

/// All fonts by name, and the textures that hold their letters.
class Fonts {
public:
    static Fonts& shared();

    /// The font that a system font's name, a font file or a bitmap font stands for. "fonts.json" says which file serves an
    /// unknown one and the names whose own files we don't have.
    Font& get(std::string_view name);

    /// Sets how many pixels of the window a unit of the design takes: letters are made for just that size.
    void setPixelsPerUnit(float pixels);
    float getPixelsPerUnit() const { return m_pixelsPerUnit; }

    /// The picture of a letter, `size` pixels high, grown by `outline` pixels all around. It is made at the first call.
    LetterPicture picture(const Letter& letter, float size, float outline);
    /// Knows how a face's letters change among their neighbours; null without a face.
    hb_font_t* shaper(uint16_t face);
    /// An evenly white picture, for lines.
    LetterPicture solid();
    /// Drops the pictures before they spread over several textures, each change of which costs a drawing call. Those that are
    /// still shown are made again, side by side.
    void compact();
    /// Changes when all pictures were dropped: who keeps some asks again then.
    uint32_t generation() const { return m_generation; }

private:
    Fonts();
    ~Fonts() = delete;  // lives as long as the program: its textures must not outlast the graphics context

    FontFaces* const m_faces;
    LetterAtlas* const m_atlas;
    std::map<std::string, std::unique_ptr<Font>, std::less<>> m_fonts;
    float m_pixelsPerUnit = 1;
    uint32_t m_generation = 1;
};

}  // namespace engine
