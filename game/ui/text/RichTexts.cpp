/*
 * Cuts marked-up text from the front into runs for a RichText, each with its own colour and a tag
 * that counts up from 0.
 */
#include "game/ui/text/RichTexts.h"

#include "game/base/text/NumberLists.h"

using namespace engine;

namespace CCCommonUtils {

namespace {

constexpr std::string_view opening = "<a color=\"", openingEnd = "\">", closing = "</a>";

/// "255,0,0"; with fewer numbers, the other colour.
Color3 colorOf(std::string_view text, Color3 otherwise) {
    auto numbers = numbersIn<uint8_t>(text, ",");
    return numbers.size() < 3 ? otherwise : Color3{numbers[0], numbers[1], numbers[2]};
}

}  // namespace

RichText* getRichText(std::string_view text, float width, float fontSize, Color4 color, Vec2 anchor) {
    auto* rich = RichText::create();
    rich->setDimensions({width, 0});
    rich->setAnchorPoint(anchor);
    rich->setLineHeight(fontSize);
    int tag = 0;
    auto add = [&](std::string_view part, Color3 partColor) {
        rich->addRun({.tag = tag++, .text = std::string(part), .color = partColor, .fontSize = fontSize});
    };

    while (true) {
        size_t begin = text.find(opening);
        // A search that starts at npos finds nothing, so one missing mark leaves the later ones at
        // npos too. The loop then ends, and unfinished markup is shown as it stands.
        size_t colorEnd = text.find(openingEnd, begin), end = text.find(closing, colorEnd);
        if (begin == text.npos || colorEnd == text.npos || end == text.npos) break;
        if (begin > 0) add(text.substr(0, begin), color.opaque());
        // With one plain character before the mark and 255,0,0 as its colour, begin is 1,
        // colorBegin 11, colorEnd 18 and runBegin 20.
        size_t colorBegin = begin + opening.size(), runBegin = colorEnd + openingEnd.size();
        add(text.substr(runBegin, end - runBegin), colorOf(text.substr(colorBegin, colorEnd - colorBegin), color.opaque()));
        text.remove_prefix(end + closing.size());
    }
    // Added even when nothing is left, so the result has at least one run.
    add(text, color.opaque());
    return rich;
}

}  // namespace CCCommonUtils
