/*
 * Translates between places in the text and positions along the block's first line. Letters with
 * the same character index form one sign, and a sign that covers several characters shares its
 * width evenly among them, so a place inside a ligature has a position too. `signAt` gathers a
 * sign, `cursorAt` goes from place to x, `placeAt` goes back, and `stripesOf` turns a range into
 * spans. A sign's own x counts from the line's left edge, which these three add or take off.
 */
#include "engine/draw/text/TextBlock.h"

namespace engine {

TextBlock::Sign TextBlock::signAt(size_t letter) const {
    auto& first = m_letters[startOfSign(letter)];
    Sign sign{startOfSign(letter), letter + 1, first.character, m_characterCount, first.x, first.x, first.level % 2 != 0};
    while (sign.endLetter < m_letters.size() && m_letters[sign.endLetter].character == first.character) ++sign.endLetter;
    // The last sign keeps `m_characterCount` as its end. With letters at characters 0, 1, 1, 4,
    // `signAt(2)` covers letters 1 to 3 and characters 1 to 4, both ends exclusive.
    if (sign.endLetter < m_letters.size()) sign.endCharacter = m_letters[sign.endLetter].character;
    for (size_t i = sign.firstLetter; i < sign.endLetter; ++i) {
        sign.left = std::min(sign.left, m_letters[i].x);
        sign.right = std::max(sign.right, m_letters[i].x + m_letters[i].advance);
    }
    return sign;
}

TextBlock::Sign TextBlock::signOf(size_t character) const {
    auto isBehind = [](size_t place, const Placed& letter) { return place < letter.character; };
    // The search needs letters in ascending character order, and at least one of them.
    auto behind = std::upper_bound(m_letters.begin(), m_letters.end(), character, isBehind);
    return signAt(behind == m_letters.begin() ? 0 : size_t(behind - m_letters.begin()) - 1);
}

float TextBlock::Sign::xOf(size_t place) const {
    place = std::clamp(place, firstCharacter, endCharacter);
    // A sign over characters 4 to 7 from x 10 to 40 puts place 5 at 20, or at 30 if read from the
    // right.
    float way = (right - left) * float(place - firstCharacter) / float(endCharacter - firstCharacter);
    return isFromRight ? right - way : left + way;
}

float TextBlock::cursorAt(size_t place) const {
    if (m_letters.empty()) return 0;
    // The sign before the cursor decides, so where the direction changes the cursor stays with the
    // character just passed.
    return m_lines[0].left + signOf(place - (place > 0)).xOf(place);
}

float TextBlock::scrolledTo(size_t place, float window, float left) const {
    float seen = cursorAt(place);
    left = std::clamp(left, std::min(0.f, window - m_size.width), 0.f);  // no room stays unused
    // Keeps the cursor within the window: at x 250 with a window of 100, a `left` of 0 becomes
    // -150.
    return std::clamp(left, -seen, std::max(-seen, window - seen));
}

size_t TextBlock::placeAt(float x) const {
    if (m_letters.empty()) return 0;
    for (size_t i = 0; i < m_letters.size();) {
        Sign sign = signAt(i);
        i = sign.endLetter;
        float way = (x - m_lines[0].left - sign.left) / (sign.right - sign.left);
        // Written as a negation so that the NaN of a sign without width is passed over too.
        if (!(way >= 0 && way < 1)) continue;
        auto count = float(sign.endCharacter - sign.firstCharacter);
        return sign.firstCharacter + size_t(std::lround((sign.isFromRight ? 1 - way : way) * count));
    }
    bool isBeforeText = std::abs(x - cursorAt(0)) < std::abs(x - cursorAt(m_characterCount));
    return isBeforeText ? 0 : m_characterCount;
}

std::vector<TextBlock::Stripe> TextBlock::stripesOf(size_t from, size_t to) const {
    std::vector<Stripe> stripes;
    for (size_t i = 0; from < to && i < m_letters.size();) {
        Sign sign = signAt(i);
        i = sign.endLetter;
        if (sign.endCharacter <= from || sign.firstCharacter >= to) continue;
        auto [left, right] = std::minmax({sign.xOf(from), sign.xOf(to)});
        stripes.push_back({m_lines[0].left + left, m_lines[0].left + right});
    }
    // Signs come in character order, which is not left to right in mixed directions, and joining
    // needs neighbours side by side.
    std::ranges::sort(stripes, {}, &Stripe::left);
    constexpr float together = 0.01f;  // neighbours become one
    size_t kept = 0;
    for (auto& stripe : stripes) {
        if (kept > 0 && stripe.left <= stripes[kept - 1].right + together) stripes[kept - 1].right = stripe.right;
        else stripes[kept++] = stripe;
    }
    stripes.resize(kept);
    return stripes;
}

std::vector<float> TextBlock::advances() const {
    std::vector<float> advances(m_characterCount);
    for (auto& letter : m_letters) advances[letter.character] += letter.advance;
    return advances;
}

}  // namespace engine
