#pragma once

#include "engine/base/Values.h"
#include "engine/draw/text/Fonts.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct FT_StrokerRec_;

namespace engine {

struct LetterShape;

/// The font files that were opened, each known by its number, and what "fonts.json" says of fonts without a file.
class FontFaces {
public:
    static constexpr uint16_t none = UINT16_MAX;

    FontFaces();

    /// The face of a font file, or `none`. Each file is opened once.
    uint16_t open(const std::string& file);
    uint16_t openDefault();
    /// The "file" that serves a font whose own we don't have, and how its letters are outlined. Empty for an unknown one.
    Dictionary* standInFor(const std::string& font) const;

    /// How far a face reaches above the base line and below it, as shares of the font's size.
    float ascentOf(uint16_t face) const;
    float descentOf(uint16_t face) const;
    /// The letter of a face or, where that lacks the character, of the first other one that has it.
    Letter find(uint16_t face, char32_t character);
    float kerning(const Letter& left, const Letter& right) const;
    /// Knows how a face's letters change among their neighbours; null without a face.
    hb_font_t* shaper(uint16_t face);
    /// A letter's shape, `size` pixels high, grown by `outline` pixels all around.
    LetterShape draw(const Letter& letter, float size, float outline) const;

private:
    std::optional<Letter> findElsewhere(char32_t character);
    Letter letter(uint16_t face, uint32_t shape) const;
    std::string pathOf(const std::string& file);
    void findInstalled();

    FT_LibraryRec_* m_library = nullptr;
    FT_StrokerRec_* m_stroker = nullptr;
    std::vector<FT_FaceRec_*> m_faces;
    std::map<uint16_t, hb_font_t*> m_shapers;
    std::map<std::string, uint16_t, std::less<>> m_byFile;
    std::map<std::string, std::string> m_installed;  // file names and where they lie
    Ref<Dictionary> m_settings;
};

}  // namespace engine
