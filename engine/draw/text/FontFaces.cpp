/*
 * Opens font files through FreeType and hands out their indexes in `m_faces` as face numbers,
 * which stay valid because no face is ever removed. A character becomes a `Letter` through `find`,
 * which turns to the fallback files where the face lacks it, and a `Letter` becomes pixels through
 * `draw`. Metrics are read in the font's own units and divided by its em, so they hold for every
 * size; only `draw` deals in pixels.
 */
#include "engine/draw/text/FontFaces.h"

#include "engine/base/Log.h"
#include "engine/draw/text/LetterAtlas.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <hb-ft.h>

#include <filesystem>

namespace engine {

FontFaces::FontFaces() {
    if (FT_Init_FreeType(&m_library) != 0 || FT_Stroker_New(m_library, &m_stroker) != 0) logError("Fonts can't be used");
    auto text = Files::shared().read("fonts.json");
    if (!text) logWarning("fonts.json is missing: all texts use one font");
    m_settings = parseJsonDictionary(text.value_or("{}"));
}

// Files

uint16_t FontFaces::open(const std::string& file) {
    // The entry starts as `none` and gets a number only on success, so a file that can't be opened
    // is not tried again.
    auto [known, isNew] = m_byFile.try_emplace(file, none);
    if (!isNew) return known->second;
    std::string path = pathOf(file);
    FT_Face face = nullptr;
    if (path.empty() || FT_New_Face(m_library, path.c_str(), 0, &face) != 0) return none;
    // The metrics below divide by the em, which a font made only of bitmaps does not have.
    if (!FT_IS_SCALABLE(face)) {
        FT_Done_Face(face);
        return none;
    }
    m_faces.push_back(face);
    return known->second = uint16_t(m_faces.size() - 1);
}

uint16_t FontFaces::openDefault() {
    std::string file = m_settings->text("default");
    return open(file.empty() ? "DejaVuSans.ttf" : file);
}

Dictionary* FontFaces::standInFor(const std::string& font) const { return m_settings->dictionary("fonts")->dictionary(font); }

// The program's own files come first; the installed ones are matched by bare file name, whatever
// folder was asked for.
std::string FontFaces::pathOf(const std::string& file) {
    if (std::string own = Files::shared().fullPath(file); !own.empty()) return own;
    if (m_installed.empty()) findInstalled();
    auto found = m_installed.find(std::filesystem::path(file).filename().string());
    return found == m_installed.end() ? std::string() : found->second;
}

void FontFaces::findInstalled() {
    namespace fs = std::filesystem;
    // `emplace` keeps the first path of a file name, so earlier directories win. A directory that
    // can't be opened ends only its own loop.
    for (const char* directory : {"/usr/share/fonts", "/usr/local/share/fonts", "/system/fonts"}) {
        std::error_code error;
        for (fs::recursive_directory_iterator at(directory, fs::directory_options::skip_permission_denied, error), end;
             !error && at != end; at.increment(error))
            m_installed.emplace(at->path().filename().string(), at->path().string());
    }
}

// Letters

float FontFaces::ascentOf(uint16_t face) const { return float(m_faces[face]->ascender) / m_faces[face]->units_per_EM; }
// FreeType counts downwards as negative: a descender of -480 in an em of 2000 gives 0.24.
float FontFaces::descentOf(uint16_t face) const { return -float(m_faces[face]->descender) / m_faces[face]->units_per_EM; }

// Shape 0 is the font's sign for a missing character. It is used only when no fallback has the
// character either.
Letter FontFaces::find(uint16_t face, char32_t character) {
    if (face == none) return {none, 0, 0.5f};  // a gap, half as wide as the font is high
    uint32_t shape = FT_Get_Char_Index(m_faces[face], character);
    if (shape == 0)
        if (auto other = findElsewhere(character)) return *other;
    return letter(face, shape);
}

// The order of "fallbacks" decides who serves a character, and later files are not opened once one
// has it.
std::optional<Letter> FontFaces::findElsewhere(char32_t character) {
    Array* files = m_settings->array("fallbacks");
    for (size_t i = 0; i < files->size(); ++i) {
        uint16_t face = open(files->text(i));
        if (face == none) continue;
        if (uint32_t shape = FT_Get_Char_Index(m_faces[face], character)) return letter(face, shape);
    }
    return std::nullopt;
}

// Unscaled loading gives the advance in font units: 1024 in an em of 2048 is 0.5. A shape that
// can't be loaded takes no room.
Letter FontFaces::letter(uint16_t face, uint32_t shape) const {
    FT_Face from = m_faces[face];
    bool loaded = FT_Load_Glyph(from, shape, FT_LOAD_NO_SCALE) == 0;
    return {face, uint16_t(shape), loaded ? float(from->glyph->metrics.horiAdvance) / from->units_per_EM : 0.f};
}

float FontFaces::kerning(const Letter& left, const Letter& right) const {
    // Shape numbers mean something only within their own face.
    if (left.face != right.face || left.face == none) return 0;
    FT_Face face = m_faces[left.face];
    FT_Vector distance{};
    if (!FT_HAS_KERNING(face) || FT_Get_Kerning(face, left.shape, right.shape, FT_KERNING_UNSCALED, &distance) != 0) return 0;
    return float(distance.x) / face->units_per_EM;
}

hb_font_t* FontFaces::shaper(uint16_t face) {
    if (face == none) return nullptr;
    auto [known, isNew] = m_shapers.try_emplace(face);
    // The HarfBuzz face holds its own reference to the FreeType face.
    if (isNew) known->second = hb_font_create(hb_ft_face_create_referenced(m_faces[face]));
    return known->second;
}

LetterShape FontFaces::draw(const Letter& letter, float size, float outline) const {
    constexpr float unitsPerPixel = 64;
    constexpr unsigned dotsPerInch = 72;  // a size in points is one in pixels then
    FT_Face face = m_faces[letter.face];
    // FreeType counts in 64ths of a pixel: 20.5 pixels are 1312. This changes the size of the
    // shared face, which the unscaled metrics don't depend on.
    FT_Set_Char_Size(face, 0, FT_F26Dot6(size * unitsPerPixel), dotsPerInch, dotsPerInch);
    FT_Glyph glyph = nullptr;
    if (FT_Load_Glyph(face, letter.shape, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (outline > 0) {
        FT_Stroker_Set(m_stroker, FT_Fixed(outline * unitsPerPixel), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // `false` takes the outer border, whose filled inside covers the letter as well; `true`
        // frees the glyph that it replaces.
        FT_Glyph_StrokeBorder(&glyph, m_stroker, false, true);
    }
    LetterShape drawn;
    // On success the bitmap replaces the outline glyph, on failure the outline stays: either way
    // one glyph is left to free at the end.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* picture = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = picture->bitmap;
        drawn = {picture->left, picture->top, int(bitmap.width), int(bitmap.rows), {}};
        for (unsigned row = 0; row < bitmap.rows; ++row) {
            // Rows can be padded, so steps go by `pitch` but only `width` bytes are copied, which
            // leaves `coverage` without gaps.
            const uint8_t* from = bitmap.buffer + ptrdiff_t(row) * bitmap.pitch;
            drawn.coverage.insert(drawn.coverage.end(), from, from + bitmap.width);
        }
    }
    FT_Done_Glyph(glyph);
    return drawn;
}

}  // namespace engine
