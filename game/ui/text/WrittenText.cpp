/*
 * Prepares what players write for showing: it cuts and repairs the text, breaks up markup in it
 * and tells its height. TextMeasure lays out the same readable form that is shown, and keeps the
 * height under the text's beginning and the width, so a known message needs no second layout.
 */
#include "game/ui/text/WrittenText.h"

#include <utf8.h>

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/ui/text/TextSize.h"

using namespace engine;

namespace {

/// Enough bytes for one character more than is shown.
std::string_view beginningOf(std::string_view written, int mostCharacters) {
    constexpr size_t longestCharacter = 4;
    // A limit of 10 characters keeps up to 44 bytes.
    return written.substr(0, size_t(mostCharacters + 1) * longestCharacter);
}

}  // namespace

std::string readable(std::string_view written, int mostCharacters) {
    // The cut can fall inside a character, so broken bytes are replaced before the text is
    // shortened.
    return shortened(utf8::replace_invalid(beginningOf(written, mostCharacters)), mostCharacters);
}

std::string withoutMarkup(std::string_view written) {
    constexpr auto bracketAndUnseenSpace = "<\u200B";
    // With the unseen space behind its bracket, a colour mark no longer matches what getRichText
    // searches for.
    return CCCommonUtils::replaceString(written, "<", bracketAndUnseenSpace);
}

bool checkSameLangBySystem(std::string_view language) {
    std::string own = LocalController::shared()->getLanguageFileName();
    auto isChinese = [](std::string_view code) { return code.find("zh") != code.npos; };
    // Different codes match if both contain zh, such as zh_CN and zh_TW.
    return language.empty() || language == own || (isChinese(language) && isChinese(own));
}

TextMeasure::TextMeasure(float fontSize) : m_label(Label::create({}, writtenFont, fontSize)) {}

float TextMeasure::heightOf(std::string_view original, std::string_view translation, float width) {
    return std::max(heightOf(original, width), heightOf(translation, width));
}

float TextMeasure::heightOf(std::string_view written, float width) {
    size_t key = std::hash<std::string_view>()(beginningOf(written, longestShownMessage)) + size_t(width);
    auto [known, isNew] = m_heights.try_emplace(key);
    if (isNew) {
        m_label->setMaxLineWidth(width);
        m_label->setString(readable(written));
        // At least one line high, even for an empty text.
        known->second = std::max(m_label->getContentSize().height, m_label->getLineHeight());
    }
    return known->second;
}
