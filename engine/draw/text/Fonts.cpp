#include "engine/draw/text/Fonts.h"

#include "engine/base/Log.h"
#include "engine/base/Values.h"
#include "engine/draw/text/LetterAtlas.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <hb-ft.h>

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// The font files that were opened, and the table of names.
struct Fonts::Faces {
    static constexpr uint16_t none = UINT16_MAX;

    Faces() {
        if (FT_Init_FreeType(&library) != 0 || FT_Stroker_New(library, &stroker) != 0) logError("Fonts can't be used");
        auto text = Files::shared().read("fonts.json");
        if (!text) logWarning("fonts.json is missing: all texts use one font");
        settings = parseJsonDictionary(text.value_or("{}"));
    }

    /// The face of a font file, or `none`. Each file is opened once.
    uint16_t open(const std::string& file) {
        auto [known, isNew] = byFile.try_emplace(file, none);
        if (!isNew) return known->second;
        std::string path = pathOf(file);
        FT_Face face = nullptr;
        if (path.empty() || FT_New_Face(library, path.c_str(), 0, &face) != 0) return none;
        if (!FT_IS_SCALABLE(face)) {
            FT_Done_Face(face);
            return none;
        }
        faces.push_back(face);
        return known->second = uint16_t(faces.size() - 1);
    }

    uint16_t openDefault() {
        std::string file = settings->text("default");
        return open(file.empty() ? "DejaVuSans.ttf" : file);
    }

    /// The letter of the first face that has the character.
    std::optional<Letter> findElsewhere(char32_t character) {
        Array* files = settings->array("fallbacks");
        for (size_t i = 0; i < files->size(); ++i) {
            uint16_t face = open(files->text(i));
            if (face == none) continue;
            if (uint32_t shape = FT_Get_Char_Index(faces[face], character)) return letter(face, shape);
        }
        return std::nullopt;
    }

    Letter letter(uint16_t face, uint32_t shape) const {
        FT_Face from = faces[face];
        bool loaded = FT_Load_Glyph(from, shape, FT_LOAD_NO_SCALE) == 0;
        return {face, uint16_t(shape), loaded ? float(from->glyph->metrics.horiAdvance) / from->units_per_EM : 0.f};
    }

    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::vector<FT_Face> faces;
    std::map<uint16_t, hb_font_t*> shapers;
    std::map<std::string, uint16_t, std::less<>> byFile;
    std::map<std::string, std::unique_ptr<Font>, std::less<>> fonts;
    Ref<Dictionary> settings;

private:
    std::string pathOf(const std::string& file) {
        if (std::string own = Files::shared().fullPath(file); !own.empty()) return own;
        if (installed.empty()) findInstalled();
        auto found = installed.find(std::filesystem::path(file).filename().string());
        return found == installed.end() ? std::string() : found->second;
    }

    void findInstalled() {
        namespace fs = std::filesystem;
        for (const char* directory : {"/usr/share/fonts", "/usr/local/share/fonts", "/system/fonts"}) {
            std::error_code error;
            for (fs::recursive_directory_iterator at(directory, fs::directory_options::skip_permission_denied, error), end;
                 !error && at != end; at.increment(error))
                installed.emplace(at->path().filename().string(), at->path().string());
        }
    }

    std::map<std::string, std::string> installed;  // file names and where they lie
};

namespace {

LetterShape drawShape(FT_Face face, FT_Stroker stroker, uint32_t shape, float size, float outline) {
    constexpr float fixed = 64;
    FT_Set_Char_Size(face, 0, FT_F26Dot6(size * fixed), 72, 72);
    FT_Glyph glyph = nullptr;
    if (FT_Load_Glyph(face, shape, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (outline > 0) {
        FT_Stroker_Set(stroker, FT_Fixed(outline * fixed), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    LetterShape drawn;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* picture = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = picture->bitmap;
        drawn = {picture->left, picture->top, int(bitmap.width), int(bitmap.rows), {}};
        for (unsigned row = 0; row < bitmap.rows; ++row) {
            const uint8_t* from = bitmap.buffer + ptrdiff_t(row) * bitmap.pitch;
            drawn.coverage.insert(drawn.coverage.end(), from, from + bitmap.width);
        }
    }
    FT_Done_Glyph(glyph);
    return drawn;
}

}  // namespace

const Letter& Font::letter(char32_t character) {
    if (character < common) {
        if (!std::exchange(m_commonKnown[character], true)) m_common[character] = find(character);
        return m_common[character];
    }
    auto [known, isNew] = m_others.try_emplace(character);
    if (isNew) known->second = find(character);
    return known->second;
}

Letter Font::find(char32_t character) const {
    auto& faces = *Fonts::shared().m_faces;
    if (m_face == Fonts::Faces::none) return {m_face, 0, 0.5f};
    uint32_t shape = FT_Get_Char_Index(faces.faces[m_face], character);
    if (shape == 0)
        if (auto other = faces.findElsewhere(character)) return *other;
    return faces.letter(m_face, shape);
}

float Font::kerning(const Letter& left, const Letter& right) const {
    if (left.face != right.face || left.face == Fonts::Faces::none) return 0;
    FT_Face face = Fonts::shared().m_faces->faces[left.face];
    FT_Vector distance{};
    if (!FT_HAS_KERNING(face) || FT_Get_Kerning(face, left.shape, right.shape, FT_KERNING_UNSCALED, &distance) != 0) return 0;
    return float(distance.x) / face->units_per_EM;
}

Fonts::Fonts() : m_faces(new Faces), m_atlas(new LetterAtlas) {}

Fonts& Fonts::shared() {
    static Fonts& fonts = *new Fonts;
    return fonts;
}

Font& Fonts::get(std::string_view name) {
    if (auto known = m_faces->fonts.find(name); known != m_faces->fonts.end()) return *known->second;

    auto font = std::make_unique<Font>();
    std::string file(name);
    font->m_face = m_faces->open(file);
    if (font->m_face == Faces::none) {
        Dictionary* entry = m_faces->settings->dictionary("fonts")->dictionary(file);
        font->m_face = m_faces->open(entry->text("file"));
        font->outline = float(entry->number("outline"));
        Array* color = entry->array("outlineColor");
        font->outlineColor = {uint8_t(color->integer(0)), uint8_t(color->integer(1)), uint8_t(color->integer(2))};
    }
    if (font->m_face == Faces::none) font->m_face = m_faces->openDefault();
    if (font->m_face == Faces::none) {
        logError("No font file for {}: its texts can't be seen", name);
    } else {
        FT_Face face = m_faces->faces[font->m_face];
        font->ascent = float(face->ascender) / face->units_per_EM;
        font->descent = -float(face->descender) / face->units_per_EM;
    }
    return *m_faces->fonts.emplace(std::move(file), std::move(font)).first->second;
}

void Fonts::setPixelsPerUnit(float pixels) {
    if (expect(pixels > 0, "a window with pixels")) m_pixelsPerUnit = pixels;
}

LetterPicture Fonts::picture(const Letter& letter, float size, float outline) {
    if (letter.face == Faces::none) return {};
    constexpr float steps = 8;  // sizes closer than this share a picture
    auto sizeStep = uint16_t(std::lround(size * steps)), outlineStep = uint16_t(std::lround(outline * steps));
    uint64_t key = uint64_t(letter.face) << 48 | uint64_t(letter.shape) << 32 | uint64_t(sizeStep) << 16 | outlineStep;
    if (auto known = m_atlas->pictures.find(key); known != m_atlas->pictures.end()) return known->second;

    if (m_atlas->isFull()) compact();
    FT_Face face = m_faces->faces[letter.face];
    LetterShape shape = drawShape(face, m_faces->stroker, letter.shape, sizeStep / steps, outlineStep / steps);
    return m_atlas->pictures[key] = m_atlas->add(shape);
}

hb_font_t* Fonts::shaper(uint16_t face) {
    if (face == Faces::none) return nullptr;
    auto [known, isNew] = m_faces->shapers.try_emplace(face);
    if (isNew) known->second = hb_font_create(hb_ft_face_create_referenced(m_faces->faces[face]));
    return known->second;
}

void Fonts::compact() {
    if (!m_atlas->isCrowded()) return;
    m_atlas->clear();
    ++m_generation;
}

LetterPicture Fonts::solid() {
    if (!m_atlas->solid.page) {
        auto& solid = m_atlas->solid = m_atlas->add({0, 0, 2, 2, std::vector<uint8_t>(4, 255)});
        solid.u0 = solid.u1 = (solid.u0 + solid.u1) / 2;
        solid.v0 = solid.v1 = (solid.v0 + solid.v1) / 2;
    }
    return m_atlas->solid;
}

}  // namespace engine
