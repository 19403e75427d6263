/*
 * Finds fonts by name and caches what is costly: each `Font` remembers its letters, and the shared
 * atlas holds their pictures by face, shape, size and outline. Pictures are drawn at the first
 * request. When the atlas is cleared, `generation` goes up, and pictures handed out before must be
 * asked for again.
 */
#include "engine/draw/text/Fonts.h"

#include "engine/base/Log.h"
#include "engine/draw/text/FontFaces.h"
#include "engine/draw/text/LetterAtlas.h"

namespace engine {

Font::Font(FontFaces& faces, uint16_t face) : m_faces(faces), m_face(face) {
    // Without a face the default ascent and descent stay, so that lines still have a height.
    if (face == FontFaces::none) return;
    ascent = faces.ascentOf(face);
    descent = faces.descentOf(face);
}

const Letter& Font::letter(char32_t character) {
    if (character < common) {
        if (!std::exchange(m_commonKnown[character], true)) m_common[character] = m_faces.find(m_face, character);
        return m_common[character];
    }
    auto [known, isNew] = m_others.try_emplace(character);
    if (isNew) known->second = m_faces.find(m_face, character);
    return known->second;
}

float Font::kerning(const Letter& left, const Letter& right) const { return m_faces.kerning(left, right); }

namespace {

/// A font by a file of its own, else as "fonts.json" says, else by the face that serves all others.
std::unique_ptr<Font> openFont(const std::string& name, FontFaces& faces) {
    uint16_t face = faces.open(name);
    // A font with its own file takes no outline from "fonts.json".
    if (face != FontFaces::none) return std::make_unique<Font>(faces, face);

    Dictionary* standIn = faces.standInFor(name);
    face = faces.open(standIn->text("file"));
    if (face == FontFaces::none) face = faces.openDefault();
    if (face == FontFaces::none) logError("No font file for {}: its texts can't be seen", name);

    // Made even without a face: its letters are then gaps that still take up width.
    auto font = std::make_unique<Font>(faces, face);
    font->outline = float(standIn->number("outline"));
    Array* color = standIn->array("outlineColor");
    font->outlineColor = {uint8_t(color->integer(0)), uint8_t(color->integer(1)), uint8_t(color->integer(2))};
    return font;
}

}  // namespace

Fonts::Fonts() : m_faces(new FontFaces), m_atlas(new LetterAtlas) {}

Fonts& Fonts::shared() {
    static Fonts& fonts = *new Fonts;
    return fonts;
}

Font& Fonts::get(std::string_view name) {
    if (auto known = m_fonts.find(name); known != m_fonts.end()) return *known->second;
    std::string newName(name);
    return *m_fonts.emplace(newName, openFont(newName, *m_faces)).first->second;
}

void Fonts::setPixelsPerUnit(float pixels) {
    if (expect(pixels > 0, "a window with pixels")) m_pixelsPerUnit = pixels;
}

LetterPicture Fonts::picture(const Letter& letter, float size, float outline) {
    if (letter.face == FontFaces::none) return {};
    constexpr float stepsPerPixel = 8;  // sizes within a step share a picture
    // A size of 20.3 gives step 162, which is drawn at 20.25 pixels.
    auto sizeStep = uint16_t(std::lround(size * stepsPerPixel)), outlineStep = uint16_t(std::lround(outline * stepsPerPixel));
    // Each part has 16 bits, so sizes and outlines must stay below 8192 pixels.
    uint64_t key = uint64_t(letter.face) << 48 | uint64_t(letter.shape) << 32 | uint64_t(sizeStep) << 16 | outlineStep;
    if (auto known = m_atlas->pictures.find(key); known != m_atlas->pictures.end()) return known->second;

    // Before the new picture is added, or clearing would drop it too.
    if (m_atlas->isFull()) compact();
    // Drawn at the rounded size, so the picture does not depend on who asked first.
    return m_atlas->pictures[key] = m_atlas->add(m_faces->draw(letter, sizeStep / stepsPerPixel, outlineStep / stepsPerPixel));
}

hb_font_t* Fonts::shaper(uint16_t face) { return m_faces->shaper(face); }

void Fonts::compact() {
    if (!m_atlas->isCrowded()) return;
    m_atlas->clear();
    ++m_generation;
}

LetterPicture Fonts::solid() {
    if (!m_atlas->solid.page) {
        auto& solid = m_atlas->solid = m_atlas->add({0, 0, 2, 2, std::vector<uint8_t>(4, 255)});
        // All corners move to the middle of the white square, from 10 and 12 to 11, say, so smooth
        // filtering can't mix in neighbouring letters.
        solid.u0 = solid.u1 = (solid.u0 + solid.u1) / 2;
        solid.v0 = solid.v1 = (solid.v0 + solid.v1) / 2;
    }
    return m_atlas->solid;
}

}  // namespace engine
