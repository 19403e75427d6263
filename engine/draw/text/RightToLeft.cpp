/*
 * Finds out which way characters run and in what order a line shows them. `levelsOf` works on the
 * whole text, one paragraph between line feeds at a time. `visualOrder` takes the levels of a
 * single line, so it can only be asked once the lines are broken.
 */
#include "engine/draw/text/RightToLeft.h"

#include <algorithm>
#include <fribidi.h>
#include <numeric>

namespace engine {

static bool isFromRight(char32_t c) {
    return (c >= 0x590 && c <= 0x8FF) || (c >= 0xFB1D && c <= 0xFDFF) || (c >= 0xFE70 && c <= 0xFEFC);
}

static void findLevels(const FriBidiChar* line, FriBidiStrIndex length, Direction direction, FriBidiLevel* levels) {
    std::vector<FriBidiCharType> types(length);
    std::vector<FriBidiBracketType> brackets(length);
    fribidi_get_bidi_types(line, length, types.data());
    fribidi_get_bracket_types(line, length, types.data(), brackets.data());
    constexpr FriBidiParType kinds[] = {FRIBIDI_PAR_ON, FRIBIDI_PAR_LTR, FRIBIDI_PAR_RTL};
    FriBidiParType kind = kinds[size_t(direction)];
    // The call returns the highest level plus one, so 0 means failure, and the line then runs from
    // left to right.
    bool isFound = fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &kind, levels) != 0;
    if (!isFound) std::fill_n(levels, length, FriBidiLevel(0));
}

std::vector<int8_t> levelsOf(std::u32string_view text, Direction direction) {
    if (direction != Direction::FromRight && std::none_of(text.begin(), text.end(), isFromRight)) return {};
    std::vector<int8_t> levels(text.size());
    for (size_t start = 0; start < text.size();) {
        size_t end = std::min(text.find(U'\n', start), text.size());
        auto* line = reinterpret_cast<const FriBidiChar*>(text.data() + start);
        if (end > start) findLevels(line, FriBidiStrIndex(end - start), direction, &levels[start]);
        start = end + 1;
    }
    return levels;
}

std::vector<size_t> visualOrder(const int8_t* levels, size_t count) {
    std::vector<size_t> order(count);
    std::iota(order.begin(), order.end(), size_t(0));
    int highest = count ? *std::max_element(levels, levels + count) : 0;
    // Reverses the highest level first, then ever wider stretches: levels 0 1 1 2 2 give the order
    // 0 1 2 4 3, then 0 3 4 2 1, so a number within Hebrew keeps its digits in order.
    for (int level = highest; level > 0; --level) {
        for (size_t start = 0, end; start < count; start = end + 1) {
            for (end = start; end < count && levels[end] >= level;) ++end;
            std::reverse(order.begin() + ptrdiff_t(start), order.begin() + ptrdiff_t(end));
        }
    }
    return order;
}

}  // namespace engine
