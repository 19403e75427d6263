#include "engine/draw/text/RightToLeft.h"

#include <algorithm>
#include <fribidi.h>
#include <numeric>

namespace engine {

static bool runsRightToLeft(char32_t c) {
    return (c >= 0x590 && c <= 0x8FF) || (c >= 0xFB1D && c <= 0xFDFF) || (c >= 0xFE70 && c <= 0xFEFC);
}

static void prepareParagraph(FriBidiChar* text, FriBidiStrIndex length, FriBidiLevel* levels) {
    std::vector<FriBidiCharType> types(length);
    std::vector<FriBidiBracketType> brackets(length);
    std::vector<FriBidiArabicProp> joining(length);
    fribidi_get_bidi_types(text, length, types.data());
    fribidi_get_bracket_types(text, length, types.data(), brackets.data());
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, levels) == 0) return;
    fribidi_get_joining_types(text, length, joining.data());
    fribidi_join_arabic(types.data(), length, levels, joining.data());
    fribidi_shape(FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, levels, length, joining.data(), text);
}

std::vector<int8_t> prepareRightToLeft(std::u32string& text) {
    if (std::none_of(text.begin(), text.end(), runsRightToLeft)) return {};
    std::vector<int8_t> levels(text.size());
    for (size_t start = 0; start < text.size();) {
        size_t end = std::min(text.find(U'\n', start), text.size());
        auto* paragraph = reinterpret_cast<FriBidiChar*>(text.data() + start);
        if (end > start) prepareParagraph(paragraph, FriBidiStrIndex(end - start), &levels[start]);
        start = end + 1;
    }
    return levels;
}

std::vector<size_t> visualOrder(const int8_t* levels, size_t count) {
    std::vector<size_t> order(count);
    std::iota(order.begin(), order.end(), size_t(0));
    int highest = count ? *std::max_element(levels, levels + count) : 0;
    for (int level = highest; level > 0; --level) {
        for (size_t start = 0, end; start < count; start = end + 1) {
            for (end = start; end < count && levels[end] >= level;) ++end;
            std::reverse(order.begin() + ptrdiff_t(start), order.begin() + ptrdiff_t(end));
        }
    }
    return order;
}

}  // namespace engine
