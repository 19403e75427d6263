/*
 * Sets styled text in lines and draws it as textured quads. `set` joins the runs into one string
 * of characters, finds their levels, turns them into letters, breaks these into lines and places
 * the lines in the box; each step reads what the one before it left in `m_letters` and `m_lines`.
 * `draw` turns the result into quads in whole pixels and keeps them until the text, the scale or
 * the generation of the fonts' pictures changes. Positions are in units with y upwards, and only
 * the quads are in pixels.
 */
#include "engine/draw/text/TextBlock.h"

#include "engine/draw/text/Shaping.h"

#include <string>
#include <utf8.h>

namespace engine {

namespace {

constexpr float tolerance = 0.01f;  // a text fits the width that was measured for it

bool isSkinTone(char32_t c) { return c >= 0x1F3FB && c <= 0x1F3FF; }

/// Appends a text's characters. Broken bytes become replacement characters. Letters have one colour: the tone of a hand's skin
/// can't be seen.
void appendDecoded(std::u32string& decoded, std::string_view text) {
    // Must outlive the loop, since `text` may point into it. The unchecked decoding below relies
    // on valid bytes.
    std::string repaired;
    if (!utf8::is_valid(text.begin(), text.end())) {
        utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(repaired));
        text = repaired;
    }
    for (auto at = text.begin(); at != text.end();) {
        auto character = char32_t(utf8::unchecked::next(at));
        constexpr char32_t emojiLook = 0xFE0F;  // shows nothing by itself
        // A tone is replaced rather than dropped, so that character indices still count it. At the
        // start of the text or after a blank it stays visible. `decoded` holds the earlier runs,
        // too, so a tone that begins a run still finds the hand before it.
        bool isUnseen = isSkinTone(character) && !decoded.empty() && decoded.back() > ' ';
        decoded.push_back(isUnseen ? emojiLook : character);
    }
}

bool isControl(char32_t c) { return (c < 0x20 && c != '\n' && c != '\t') || (c >= 0x7F && c < 0xA0); }

/// Whether a character shows nothing: it controls something, or only steers others.
bool isInvisible(char32_t c) { return isControl(c) || c == 0xAD || (c >= 0xFE00 && c <= 0xFE0F); }

/// Whether a Latin character ends what stands before it.
bool isEndMark(char32_t c) { return std::u32string_view(U".,;:!?)").find(c) != std::u32string_view::npos; }

/// Letters are made in few sizes while a text grows or shrinks, and in just the right one when it stands still unscaled.
float steppedScale(float scale) {
    if (std::abs(scale - 1) < 0.01f) return 1;
    // Four steps to each doubling: a scale of 1.5 has the logarithm 0.585, which is rounded to 0.5
    // and gives 1.41. The scale must be above 0.
    return std::exp2(std::round(std::log2(scale) * 4) / 4);
}

}  // namespace

TextBlock::Kind TextBlock::kindOf(char32_t c) {
    if (c == '\n') return Kind::LineBreak;
    if (c == ' ' || c == '\t' || c == 0x3000) return Kind::Space;
    if (c < 0x1100) return Kind::Word;
    // Brackets and stops are looked up first because the ranges below contain many of them, which
    // would then count as ideographs.
    if (std::u32string_view(U"、。，．！？：；）」』】》〉〕］｝…").find(c) != std::u32string_view::npos) return Kind::Closing;
    if (std::u32string_view(U"（「『【《〈〔［｛").find(c) != std::u32string_view::npos) return Kind::Opening;
    bool ideograph = c <= 0x11FF || (c >= 0x2E80 && c <= 0xA4CF) || (c >= 0xAC00 && c <= 0xD7AF) ||
                     (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFE30 && c <= 0xFE4F) || (c >= 0xFF00 && c <= 0xFFEF) ||
                     (c >= 0x20000 && c <= 0x3FFFF);
    return ideograph ? Kind::Ideograph : Kind::Word;
}

bool TextBlock::mayBreakBetween(Kind left, Kind right) {
    // A blank stays at the end of its line, and the break comes behind it: "a b" may break before
    // "b", not before the blank.
    if (right == Kind::Space || right == Kind::Closing || left == Kind::Opening) return false;
    return left != Kind::Word || right != Kind::Word;
}

void TextBlock::set(std::span<const TextRun> runs, const TextBox& box) {
    m_styles.clear();
    m_letters.clear();
    m_lines.clear();
    // Marks the quads as outdated; `draw` never asks for a scale of 0, so it makes them anew.
    m_quadsScale = 0;
    m_fits = true;
    // Runs share one string, so that levels and the shaper see neighbours across a change of
    // style.
    std::u32string text;
    std::vector<size_t> ends;
    for (auto& run : runs) {
        auto& style = m_styles.emplace_back(run.style);
        // An outline set in the style wins over the font's own, which is a share of the size.
        if (style.outline == 0 && style.font->outline > 0) {
            style.outline = style.font->outline * style.size;
            style.outlineColor = style.font->outlineColor;
        }
        appendDecoded(text, run.text);
        ends.push_back(text.size());
    }
    auto levels = levelsOf(text, box.direction);
    m_hasRightToLeft = !levels.empty();
    m_keepsBlanks = box.keepsBlanks;
    m_characterCount = text.size();
    m_letters.reserve(text.size());
    // One odd character anywhere sends the whole text through `addRun`; other texts skip its
    // search for words.
    bool isSimple = !m_hasRightToLeft && std::none_of(text.begin(), text.end(), isShaped);
    for (size_t run = 0, start = 0; run < ends.size(); start = ends[run++]) {
        if (isSimple) addLetters(text, start, ends[run], uint16_t(run));
        else addRun(text, levels, start, ends[run], uint16_t(run));
    }
    // A text without letters gets no lines either. `placeLines` depends on that, as it looks up a
    // letter even for an empty line.
    if (!m_letters.empty()) breakLines(box.wrapWidth);
    placeLines(box);
}

/// Adds a run, word by word. Only words in which letters change among their neighbours are shaped, which takes longer.
void TextBlock::addRun(std::u32string_view text, const std::vector<int8_t>& levels, size_t start, size_t end, uint16_t run) {
    auto levelAt = [&](size_t character) { return levels.empty() ? int8_t(0) : levels[character]; };
    auto isGap = [&](size_t character) { return text[character] <= ' ' || kindOf(text[character]) == Kind::Space; };
    for (size_t next; start < end; start = next) {
        int8_t level = levelAt(start);
        // A word ends at a gap or where the level changes, and a gap is a piece of its own. Levels
        // 0 0 0 1 1 with a blank in third place give pieces of two, one and two characters.
        next = start + 1;
        while (!isGap(start) && next < end && !isGap(next) && levelAt(next) == level) ++next;
        auto word = text.substr(start, next - start);
        // Text from the right is always shaped, as `addLetters` knows no direction.
        bool needsShaping = level % 2 != 0 || std::any_of(word.begin(), word.end(), isShaped);
        if (needsShaping && !isGap(start)) {
            addShapedLetters(text, start, next, level, run);
        } else {
            size_t first = m_letters.size();
            addLetters(text, start, next, run);
            // `addLetters` leaves the level at 0. It may also have added nothing, if the
            // characters were invisible.
            for (; first < m_letters.size(); ++first) m_letters[first].level = level;
        }
    }
}

void TextBlock::addLetters(std::u32string_view text, size_t start, size_t end, uint16_t run) {
    Font& font = *m_styles[run].font;
    float size = m_styles[run].size;
    Placed* previous = nullptr;
    for (size_t i = start; i < end; ++i) {
        char32_t character = text[i];
        if (isInvisible(character)) continue;
        Kind kind = kindBehindLast(character, run);
        Letter letter = kind == Kind::LineBreak ? Letter{} : font.letter(character == '\t' ? U' ' : character);
        bool withinWord = previous && previous->kind == Kind::Word && kind == Kind::Word;
        // Kerning changes the advance of the letter before, so it must happen before the next one
        // is added: that may move the letters in memory, and `previous` is then set afresh. It
        // starts as null, so there is no kerning across two calls.
        if (withinWord) previous->advance += font.kerning(previous->letter, letter) * size;
        float advance = letter.advance * size * (character == '\t' ? 4 : 1);
        previous = &m_letters.emplace_back(Placed{letter, advance, 0, {}, uint32_t(i), run, kind, 0});
    }
}

void TextBlock::addShapedLetters(std::u32string_view text, size_t start, size_t end, int8_t level, uint16_t run) {
    float size = m_styles[run].size;
    for (auto& [letter, offset, character] : shapedLetters(*m_styles[run].font, text, start, end, level % 2 != 0)) {
        // Only controls are dropped here. Other unseen characters have already played their part
        // in the shaping.
        if (isControl(text[character])) continue;
        Kind kind = kindBehindLast(text[character], run);
        // Several letters may get the same character index, which marks them as one sign that no
        // line break may part.
        m_letters.push_back({letter, letter.advance * size, 0, offset * size, uint32_t(character), run, kind, level});
    }
}

/// The kind of a character that follows the last letter: in "【Royal】." the full stop stays with its bracket.
TextBlock::Kind TextBlock::kindBehindLast(char32_t character, uint16_t run) const {
    Kind kind = kindOf(character);
    if (kind != Kind::Word || m_letters.empty()) return kind;
    auto& last = m_letters.back();
    // Closing marks count as well, so that in "】?!" the second mark follows the first. Digits and
    // Latin letters don't: the full stop in "3.5" remains part of its word.
    bool mayBeLeft = (last.kind == Kind::Ideograph || last.kind == Kind::Closing) && last.run == run;
    return mayBeLeft && isEndMark(character) ? Kind::Closing : kind;
}

// Fills lines greedily. `breakAt` is the last place where the current line may end, and equals
// `start` while there is none. With letters and blanks 10 wide and room for 50, "aaa bbb" reaches
// 60 at the second "b"; the line ends behind the blank, and 20 remain for the next.
void TextBlock::breakLines(float wrapWidth) {
    size_t start = 0, breakAt = 0;
    float width = 0;
    for (size_t i = 0; i < m_letters.size(); ++i) {
        auto& letter = m_letters[i];
        if (letter.kind == Kind::LineBreak) {
            addLine(start, i);
            start = breakAt = i + 1;
            width = 0;
            continue;
        }
        bool beginsSign = i > start && m_letters[i - 1].character != letter.character;
        if (beginsSign && mayBreakBetween(m_letters[i - 1].kind, letter.kind)) breakAt = i;
        width += letter.advance;
        // Blanks add to the width but never cause a break, so they may hang over the end of a
        // line.
        if (wrapWidth <= 0 || letter.kind == Kind::Space) continue;
        // Repeats because what is left after a break can still be too wide, and then has to be
        // broken inside a word.
        while (width > wrapWidth + tolerance && i > start) {
            if (breakAt == start) {
                breakAt = std::max(start, startOfSign(i));
                m_fits = false;
                if (breakAt == start) break;  // a line holds at least one sign
            }
            addLine(start, breakAt);
            for (; start < breakAt; ++start) width -= m_letters[start].advance;
        }
    }
    // The rest always makes a line, even an empty one: a text that ends with a line feed has an
    // empty line behind it.
    addLine(start, m_letters.size());
}

void TextBlock::addLine(size_t first, size_t end) {
    Line line{first, end};
    float x = 0;
    for (size_t i = first; i < end; ++i) {
        auto& letter = m_letters[i];
        letter.x = x;
        x += letter.advance;
        // Blanks count only once another letter follows: advances of 10, 10 and a blank of 5 give
        // a width of 20, so centred and right-aligned lines ignore the blank.
        if (letter.kind != Kind::Space || m_keepsBlanks) line.width = x;
    }
    m_lines.push_back(line);
    if (m_hasRightToLeft) placeRightToLeft(first, end);
}

// Replaces the x of a line's letters by their places in visual order. This has to wait until the
// line is broken, as reordering depends on where it ends. Blanks at the end keep the x from
// `addLine`, at or beyond the line's width, where they don't push the text aside.
void TextBlock::placeRightToLeft(size_t first, size_t end) {
    while (!m_keepsBlanks && end > first && m_letters[end - 1].kind == Kind::Space) --end;
    std::vector<int8_t> levels;
    for (size_t i = first; i < end; ++i) levels.push_back(m_letters[i].level);
    float x = 0;
    for (size_t place : visualOrder(levels.data(), levels.size())) {
        m_letters[first + place].x = x;
        x += m_letters[first + place].advance;
    }
}

void TextBlock::placeLines(const TextBox& box) {
    float y = 0, widest = 0, margin = 0;
    for (auto& line : m_lines) {
        // An empty line is as high as the line feed that ends it, or the one before it.
        size_t first = std::min(line.first, m_letters.size() - 1), end = std::max(line.end, first + 1);
        float ascent = 0, descent = 0;
        for (size_t i = first; i < end; ++i) {
            // Letters of one run share a style, so its measures are taken once where the run
            // begins.
            if (i > first && m_letters[i].run == m_letters[i - 1].run) continue;
            auto& style = m_styles[m_letters[i].run];
            ascent = std::max(ascent, style.font->ascent * style.size);
            descent = std::max(descent, style.font->descent * style.size);
            margin = std::max(margin, style.size / 2 + style.outline + style.shadowOffset.length());
        }
        float height = box.lineHeight > 0 ? box.lineHeight : ascent + descent;
        line.top = y;
        line.baseline = y + (height - ascent - descent) / 2 + ascent;
        line.bottom = y += height;
        widest = std::max(widest, line.width);
    }
    m_size = {box.size.width > 0 ? box.size.width : widest, box.size.height > 0 ? box.size.height : y};
    // Keeps the false that `breakLines` left behind if it had to break a word.
    m_fits = m_fits && widest <= m_size.width + tolerance && y <= m_size.height + tolerance;

    // So far lines were counted downwards from the top.
    float top = m_size.height - (m_size.height - y) * float(box.vertical) / 2;
    for (auto& line : m_lines) {
        line.left = (m_size.width - line.width) * float(box.horizontal) / 2;
        line.top = top - line.top;
        line.bottom = top - line.bottom;
        line.baseline = top - line.baseline;
    }
    float left = (m_size.width - widest) * float(box.horizontal) / 2;
    // The widest line encloses the others in every alignment. `draw` skips the text if this
    // rectangle is out of sight, so anything drawn further out needs a larger margin.
    m_inked = {left - margin, top - y - margin, widest + 2 * margin, y + 2 * margin};
}

int TextBlock::runAt(Vec2 place) const {
    for (auto& line : m_lines) {
        // Where two lines touch, the upper one is asked first. Letters are hit by their advance,
        // not their ink, and include their left edge but not their right one.
        if (place.y > line.top || place.y < line.bottom) continue;
        for (size_t i = line.first; i < line.end; ++i) {
            float x = place.x - line.left - m_letters[i].x;
            if (x >= 0 && x < m_letters[i].advance) return m_letters[i].run;
        }
    }
    return -1;
}

size_t TextBlock::startOfSign(size_t letter) const {
    while (letter > 0 && m_letters[letter - 1].character == m_letters[letter].character) --letter;
    return letter;
}

void TextBlock::addQuad(const LetterPicture& picture, float x, float y, Color4 color, Layer layer) {
    if (!picture.page) return;
    auto* last = m_batches.empty() ? nullptr : &m_batches.back();
    // Only neighbours in the list share a batch. The layer counts even if page and colour agree,
    // since `draw` tints fills differently.
    if (!last || last->page != picture.page || last->color != color || last->layer != layer)
        m_batches.push_back({picture.page, color, layer, 0});
    m_quads.push_back({x + picture.left, y + picture.bottom, x + picture.right, y + picture.top, picture.u0, picture.v0,
                       picture.u1, picture.v1});
    // A batch begins where the one before it ends, so the end is all that is stored.
    m_batches.back().end = m_quads.size();
}

void TextBlock::addLayer(Layer layer, float pixelsPerUnit) {
    for (auto& line : m_lines) {
        for (size_t i = line.first; i < line.end; ++i) {
            auto& placed = m_letters[i];
            auto& style = m_styles[placed.run];
            if (placed.kind == Kind::Space) continue;
            // Whole pixels keep the pictures' pixels on the grid that `draw` later aligns with the
            // window.
            float x = std::round((line.left + placed.x + placed.offset.x) * pixelsPerUnit);
            float y = std::round((line.baseline + placed.offset.y) * pixelsPerUnit);
            float size = style.size * pixelsPerUnit, outline = style.outline * pixelsPerUnit;
            auto& fonts = Fonts::shared();
            if (layer == Layer::Fill) {
                addQuad(fonts.picture(placed.letter, size, 0), x, y, style.color, layer);
            } else if (layer == Layer::Outline && outline > 0) {
                addQuad(fonts.picture(placed.letter, size, outline), x, y, style.outlineColor, layer);
            } else if (layer == Layer::Shadow && style.shadowColor.a > 0) {
                Vec2 offset = style.shadowOffset * pixelsPerUnit;
                // The shadow uses the outlined picture, so it is as broad as the letter with its
                // outline.
                addQuad(fonts.picture(placed.letter, size, outline), x + offset.x, y + offset.y, style.shadowColor, layer);
            }
        }
    }
}

void TextBlock::addUnderlines(float pixelsPerUnit) {
    for (auto& line : m_lines) {
        for (size_t i = line.first; i < line.end; ++i) {
            auto& placed = m_letters[i];
            auto& style = m_styles[placed.run];
            // Leaves out blanks at the line's end, which lie at or beyond its width.
            if (!style.underlined || placed.x >= line.width) continue;
            LetterPicture stroke = Fonts::shared().solid();
            // Both ends are rounded from the same sums as the neighbours' ends, so the strokes of
            // a word join without gaps. A size of 24 at 2 pixels per unit gives a stroke 3 pixels
            // thick; tiny sizes still get 1.
            stroke.left = std::round((line.left + placed.x) * pixelsPerUnit);
            stroke.right = std::round((line.left + placed.x + placed.advance) * pixelsPerUnit);
            stroke.top = std::round((line.baseline - style.size * 0.1f) * pixelsPerUnit);
            stroke.bottom = stroke.top - std::max(1.f, std::round(style.size * 0.06f * pixelsPerUnit));
            addQuad(stroke, 0, 0, style.color, Layer::Fill);
        }
    }
}

void TextBlock::makeQuads(float pixelsPerUnit) {
    m_quads.clear();
    m_batches.clear();
    m_quadsScale = pixelsPerUnit;
    // Noted before any picture is fetched: if the generation moves on meanwhile, the next `draw`
    // sees the difference and makes the quads again.
    m_quadsGeneration = Fonts::shared().generation();
    auto any = [&](auto has) { return std::any_of(m_styles.begin(), m_styles.end(), has); };
    // Each layer is finished for the whole text before the next begins, so no shadow or outline
    // covers a neighbour's fill. Underlines come between outlines and letters.
    if (any([](auto& style) { return style.shadowColor.a > 0; })) addLayer(Layer::Shadow, pixelsPerUnit);
    if (any([](auto& style) { return style.outline > 0; })) addLayer(Layer::Outline, pixelsPerUnit);
    addUnderlines(pixelsPerUnit);
    addLayer(Layer::Fill, pixelsPerUnit);
}

void TextBlock::draw(Canvas& canvas, const Transform& world, Color4 tint) {
    if (m_lines.empty() || tint.a == 0 || !canvas.visibleRect().intersects(world.apply(m_inked))) return;
    float scale = std::max(std::hypot(world.a, world.b), std::hypot(world.c, world.d));
    // Also catches a scale that is not a number; the logarithm in `steppedScale` needs one above
    // 0.
    if (!(scale > 0)) return;

    constexpr float largestLetter = 200;  // pixels; larger ones are stretched
    float largest = 1;
    for (auto& style : m_styles) largest = std::max(largest, style.size);
    float density = Fonts::shared().getPixelsPerUnit();
    // A size of 100 gets at most 2 pixels per unit. `largest` is at least 1, so the division is
    // sound for empty sizes, too.
    float pixelsPerUnit = std::min(density * steppedScale(scale), largestLetter / largest);
    if (m_quadsScale != pixelsPerUnit || m_quadsGeneration != Fonts::shared().generation()) makeQuads(pixelsPerUnit);

    // Turns pixels back into units and makes up for the stepped scale: at density 2 and scale 1.5
    // the quads have 2.83 pixels per unit and are drawn at 1.5 / 2.83 = 0.53.
    Transform place = world * Transform{1 / pixelsPerUnit, 0, 0, 1 / pixelsPerUnit, 0, 0};
    if (world.a == 1 && world.d == 1 && world.b == 0 && world.c == 0) {
        // Letters stay crisp when their pixels are the window's.
        place.tx = std::round(place.tx * density) / density;
        place.ty = std::round(place.ty * density) / density;
    }
    size_t first = 0;
    for (auto& batch : m_batches) {
        // Outlines and shadows keep their colour, and fade with the text.
        Color4 color = premultiplied(tinted(batch.color, batch.layer == Layer::Fill ? tint : Color4(white, tint.a)));
        // The loop must fill exactly four corners for each quad asked for here.
        Vertex* corner = canvas.quads({batch.page, nullptr, {}}, batch.end - first);
        for (; first < batch.end; ++first) {
            auto& quad = m_quads[first];
            auto put = [&](float x, float y, float u, float v) {
                Vec2 at = place.apply({x, y});
                *corner++ = {at.x, at.y, u, v, color};
            };
            // Rows in a page count downwards while y points up, so the bottom takes `v1`.
            put(quad.left, quad.bottom, quad.u0, quad.v1);
            put(quad.right, quad.bottom, quad.u1, quad.v1);
            put(quad.left, quad.top, quad.u0, quad.v0);
            put(quad.right, quad.top, quad.u1, quad.v0);
        }
    }
}

}  // namespace engine
