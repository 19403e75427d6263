/*
 * Measures the text on a spare label and, if it is too wide, searches by halves for the longest
 * beginning that fits together with "...".
 */
#include "game/ui/text/FittedText.h"

#include "engine/base/Unicode.h"
#include "engine/widgets/Label.h"
#include "game/base/text/Utf8Utils.h"
#include "game/common/texts/NameTexts.h"

using namespace engine;

void showFitted(Label* label, std::string_view written) {
    constexpr float smallest = 0.8f;  // of the label's own size: neighbouring rows still look alike
    if (!label) return;
    auto text = readable(written);
    label->setShrinks(true);
    // A box 80 wide has room for 80 / 0.8 = 100, as the label shrinks the text by the rest.
    float room = label->getDimensions().width / smallest;
    auto* line = Label::create(text, label->getFont(), label->getFontSize());
    if (room <= 0 || line->getContentSize().width <= room) return label->setString(text);

    // `fitting` is a length that fits, or 0, and `tooLong` one that does not.
    int fitting = 0, tooLong = Utf8Utils::strlen(text);
    while (tooLong - fitting > 1) {
        int length = (fitting + tooLong) / 2;
        line->setString(beginningOf(text, size_t(length)) + "...");
        if (line->getContentSize().width <= room) fitting = length;
        else tooLong = length;
    }
    label->setString(beginningOf(text, size_t(fitting)) + "...");
}
