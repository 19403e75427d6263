/*
 * Puts signs, units and words around figures, whose digits mostly come from `CC_CMDITOA`, or from
 * `CC_ITOA_K` where they are to be short.
 */
#include "game/base/text/FigureTexts.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/Dialogs.h"

std::string levelText(std::string_view level) { return textFor(Text::levelNumber, std::string(level)); }

std::string amountText(int64_t amount) { return "×" + CC_CMDITOA(amount); }

std::string shortAmount(double amount) {
    auto text = CC_ITOA_K(amount);
    // `CC_ITOA_K` writes one decimal, so 10,000 comes as "10.0K" and leaves as "10K", while "1.5K"
    // stays as it is.
    if (size_t nothing = text.find(".0"); nothing != text.npos) text.erase(nothing, 2);
    return text;
}

std::pair<std::string, std::string> shortAmounts(int64_t held, int64_t needed) {
    std::pair texts(shortAmount(double(held)), shortAmount(double(needed)));
    // With 10,010 held and 10,040 needed both would read "10K", so the full digits are shown
    // instead.
    bool hidesLack = held < needed && texts.first == texts.second;
    return hidesLack ? std::pair(CC_CMDITOA(held), CC_CMDITOA(needed)) : texts;
}

std::string shareText(int64_t reached, int64_t whole) { return CC_CMDITOA(reached) + "/" + CC_CMDITOA(whole); }

// A negative number brings its own sign, and 0 reads "+0".
std::string changeText(int64_t change) { return (change < 0 ? "" : "+") + CC_CMDITOA(change); }

std::string perHour(std::string_view figure) { return fmt::format("{}/{}", figure, textFor(Text::shortHours)); }
std::string perHour(int64_t amount) { return perHour(CC_CMDITOA(amount)); }

std::string placeText(engine::Vec2 tile) { return fmt::format("X:{} Y:{}", int(tile.x), int(tile.y)); }
