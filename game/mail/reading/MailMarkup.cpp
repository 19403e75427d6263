/*
 * Splits a mail's text into runs, each with one colour and perhaps a link. The three entry
 * functions differ in the `Markup` they hand to `runsOf`, which walks the text from front to back,
 * keeps what lies between marks in ink colour and lets the markup's `apply` tint or link each
 * marked passage. One call handles one kind of mark; marks of another kind stay visible as text.
 */
#include "game/mail/reading/MailMarkup.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/ui/text/TextColors.h"

#include <charconv>

using namespace engine;

namespace {

using Run = RichText::Run;

constexpr int mostCharacters = 6000;
constexpr Color3 linkColor{255, 0, 0};

void link(Run& run, std::string_view address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) return;
    run.link = address;
    run.color = linkColor;
}

void colorByNumbers(Run& run, std::string_view value) {
    auto numbers = numbersIn<uint8_t>(value, ",");
    if (numbers.size() >= 3) run.color = {numbers[0], numbers[1], numbers[2]};
}

// Keeps the low 24 bits: "ffA22200" becomes 162, 34, 0, as the leading "ff" is shifted out. A
// value without hexadecimal digits at its start, or one above 32 bits, leaves the ink colour.
void colorByDigits(Run& run, std::string_view value) {
    uint32_t color = 0;
    if (std::from_chars(value.data(), value.data() + value.size(), color, 16).ec == std::errc())
        run.color = {uint8_t(color >> 16), uint8_t(color >> 8), uint8_t(color)};
}

/// A marked passage reads: `opening`, a value, `afterValue`, the text, `closing`.
struct Markup {
    std::string_view opening, afterValue, closing;
    void (*apply)(Run& run, std::string_view value);
};
constexpr Markup links{"<a href=\"", "\">", "</a>", link};
constexpr Markup colors{"<a color=\"", "\">", "</a>", colorByNumbers};
constexpr Markup wordedColors{"[color=", "]", "[/color]", colorByDigits};

// The returned reference holds until the next run is added, as the vector may then move its
// elements.
Run& addRun(MailRuns& runs, std::string_view text) {
    return runs.emplace_back(Run{.tag = int(runs.size()), .text = std::string(text), .color = inkColor, .fontSize = 22});
}

// "A[color=ff0000]B[/color]C" gives "A" in ink, "B" in red and "C" in ink. Where a mark is
// incomplete, perhaps because the text was cut inside it, the loop ends and the rest is shown as
// it stands.
MailRuns runsOf(std::string_view whole, const Markup* markup) {
    auto shown = CCCommonUtils::replaceString(shortened(whole, mostCharacters), "\r\n", "\n");
    std::string_view text = shown;
    MailRuns runs;
    while (markup) {
        size_t begin = text.find(markup->opening);
        if (begin == text.npos) break;
        size_t value = begin + markup->opening.size(), valueEnd = text.find(markup->afterValue, value);
        if (valueEnd == text.npos) break;
        size_t passage = valueEnd + markup->afterValue.size(), end = text.find(markup->closing, passage);
        if (end == text.npos) break;
        if (begin > 0) addRun(runs, text.substr(0, begin));
        markup->apply(addRun(runs, text.substr(passage, end - passage)), text.substr(value, valueEnd - value));
        text.remove_prefix(end + markup->closing.size());
    }
    if (!text.empty()) addRun(runs, text);
    return runs;
}

}  // namespace

MailRuns plainRuns(std::string_view text) { return runsOf(text, nullptr); }
MailRuns markedRuns(std::string_view text) { return runsOf(text, text.find(colors.opening) == text.npos ? &links : &colors); }
MailRuns wordedRuns(std::string_view text) { return runsOf(text, &wordedColors); }
