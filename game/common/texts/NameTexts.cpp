/*
 * Measures, shortens and defuses names and messages. Text from players goes through readable
 * first, which bounds its length and repairs its bytes, and then through withoutMarkup where it
 * may be coloured.
 */
#include "game/common/texts/NameTexts.h"

#include "engine/base/Unicode.h"
#include "game/base/text/Strings.h"
#include "game/base/text/Utf8Utils.h"

#include <utf8.h>

std::string nameWithAlliance(std::string_view abbreviation, std::string_view name) {
    bool isAlone = abbreviation.empty() || abbreviation == " ";  // some mails send a space for no alliance
    return isAlone ? std::string(name) : fmt::format("({}){}", abbreviation, name);
}

std::string shortened(std::string_view text, int mostCharacters) {
    bool fits = Utf8Utils::strlen(text) <= mostCharacters;
    return fits ? std::string(text) : engine::beginningOf(text, size_t(mostCharacters)) + "...";
}

int lettersIn(std::string_view name) {
    constexpr char32_t endOfAlphabets = 0x2E80, unseenSpace = 0x2006;  // keyboards add it while a character is composed
    int letters = 0;
    // Repaired first, since utf8to32 throws on invalid bytes. "Abc" counts 3, and two Chinese
    // characters count 4.
    for (char32_t character : utf8::utf8to32(utf8::replace_invalid(name)))
        if (character != unseenSpace) letters += character < endOfAlphabets ? 1 : 2;
    return letters;
}

bool hasLengthOfAllianceName(std::string_view name) {
    int letters = lettersIn(name);
    return letters >= fewestLettersInName && letters <= mostLettersInAllianceName;
}

std::string readable(std::string_view written, int mostCharacters) {
    // For a name this keeps 31 * 4 = 124 bytes, so long texts are not repaired in full. A
    // character torn by the cut lies beyond the 30 that are shown.
    auto beginning = written.substr(0, size_t(mostCharacters + 1) * longestCharacter);  // with one more than is shown
    return shortened(utf8::replace_invalid(beginning), mostCharacters);
}

std::string withoutMarkup(std::string_view written) {
    constexpr auto bracketAndUnseenSpace = "<\u200B";
    // The unseen space parts the bracket from what follows, so no tag is recognised.
    return CCCommonUtils::replaceString(written, "<", bracketAndUnseenSpace);
}

// Shortened first, so that the added spaces use up none of the 30 characters.
std::string nameInNews(std::string_view name) { return withoutMarkup(readable(name, longestShownName)); }
