#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/RightToLeft.h"

#include <span>
#include <string_view>
#include <vector>

namespace engine {

enum class HorizontalAlignment : uint8_t { Left, Center, Right };
enum class VerticalAlignment : uint8_t { Top, Center, Bottom };

struct TextStyle {
    Font* font = nullptr;
    float size = 24;
    Color4 color;
    Color4 outlineColor{0, 0, 0};
    float outline = 0;
    Color4 shadowColor{0, 0, 0, 0};  // transparent for no shadow
    Vec2 shadowOffset;
    bool underlined = false;
};

/// A stretch of text in one style. A line feed in the text ends the line.
struct TextRun {
    std::string_view text;  // UTF-8; broken bytes show as replacement characters
    TextStyle style;
};

struct TextBox {
    Size size;             // 0 grows with the text
    float wrapWidth = 0;   // 0 never wraps
    float lineHeight = 0;  // 0 for the fonts' own
    HorizontalAlignment horizontal = HorizontalAlignment::Left;
    VerticalAlignment vertical = VerticalAlignment::Top;
    Direction direction = Direction::OfText;
    bool keepsBlanks = false;  // those at a line's end take room, too, as where a player is writing
};

/// Text set in lines within a box whose lower left corner is the origin. Setting it needs no graphics context.
///
/// Lines break between words and between any two characters of Chinese, Japanese and Korean; a word longer than the line
/// breaks inside. Arabic and Hebrew run from right to left within their line. Letters take the forms and places that their
/// neighbours give them.
class TextBlock {
public:
    void set(std::span<const TextRun> runs, const TextBox& box);

    Size size() const { return m_size; }
    int lineCount() const { return int(m_lines.size()); }
    /// Whether all text lies within the box and no word had to be broken.
    bool fits() const { return m_fits; }
    /// The run whose text covers a place, or -1.
    int runAt(Vec2 place) const;

    // For boxes in which one line is written. A place is a number of characters: the cursor stands behind so many of them.
    /// How far from the left the cursor stands at a place.
    float cursorAt(size_t place) const;
    /// Where the text's left end must lie so that a place can be seen in a window of that width. From `left`, where it lies now,
    /// the text moves no further than it must.
    float scrolledTo(size_t place, float window, float left = 0) const;
    /// The place that a finger means.
    size_t placeAt(float x) const;
    /// Where the characters between two places show, from left to right.
    struct Stripe {
        float left, right;
    };
    std::vector<Stripe> stripesOf(size_t from, size_t to) const;
    /// The room that each character takes; those that form a sign with the one before it take none.
    std::vector<float> advances() const;

    /// Draws the text, its own colours tinted. Outlines and shadows take on the tint's alpha only.
    void draw(Canvas& canvas, const Transform& world, Color4 tint);

private:
    enum class Kind : uint8_t { Word, Space, Ideograph, Opening, Closing, LineBreak };
    enum class Layer : uint8_t { Shadow, Outline, Fill };

    struct Placed {
        Letter letter;
        float advance;
        float x;             // from the line's left end
        Vec2 offset;         // of its picture
        uint32_t character;  // the first one that it stands for
        uint16_t run;
        Kind kind;
        int8_t level;  // odd where the text runs from right to left
    };
    /// Letters that stand for the same characters: a ligature, or a letter with its accents.
    struct Sign {
        size_t firstLetter, endLetter;
        size_t firstCharacter, endCharacter;
        float left, right;
        bool isFromRight;

        /// Where a place lies, if all its characters are as wide.
        float xOf(size_t place) const;
    };
    struct Line {
        size_t first, end;  // letters
        float left = 0, width = 0;
        float top = 0, bottom = 0, baseline = 0;
    };
    /// Letters as quads, in pixels: valid for one scale.
    struct Quad {
        float left, bottom, right, top;
        float u0, v0, u1, v1;
    };
    struct Batch {
        Ref<Texture> page;
        Color4 color;
        Layer layer;
        size_t end;
    };

    static Kind kindOf(char32_t character);
    static bool mayBreakBetween(Kind left, Kind right);
    void addRun(std::u32string_view text, const std::vector<int8_t>& levels, size_t start, size_t end, uint16_t run);
    void addLetters(std::u32string_view text, size_t start, size_t end, uint16_t run);
    void addShapedLetters(std::u32string_view text, size_t start, size_t end, int8_t level, uint16_t run);
    Kind kindBehindLast(char32_t character, uint16_t run) const;
    void breakLines(float wrapWidth);
    void addLine(size_t first, size_t end);
    void placeRightToLeft(size_t first, size_t end);
    size_t startOfSign(size_t letter) const;
    Sign signAt(size_t letter) const;
    Sign signOf(size_t character) const;
    void placeLines(const TextBox& box);

    void makeQuads(float pixelsPerUnit);
    void addLayer(Layer layer, float pixelsPerUnit);
    void addUnderlines(float pixelsPerUnit);
    void addQuad(const LetterPicture& picture, float x, float y, Color4 color, Layer layer);

    std::vector<TextStyle> m_styles;  // one for each run
    std::vector<Placed> m_letters;
    std::vector<Line> m_lines;
    Size m_size;
    Rect m_inked;  // what drawing may touch
    bool m_fits = true;
    bool m_hasRightToLeft = false;
    bool m_keepsBlanks = false;
    size_t m_characterCount = 0;

    std::vector<Quad> m_quads;
    std::vector<Batch> m_batches;
    float m_quadsScale = 0;          // pixels to a unit; 0 when the quads must be made anew
    uint32_t m_quadsGeneration = 0;  // of the fonts' pictures
};

}  // namespace engine
