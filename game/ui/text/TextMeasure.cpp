/*
 * Compares language codes, and works out message heights with one reused label, keeping each
 * result so that a repeated request skips the layout.
 */
#include "game/ui/text/TextMeasure.h"

#include "game/base/LocalController.h"
#include "game/ui/text/TextSize.h"

using namespace engine;

bool checkSameLangBySystem(std::string_view language) {
    std::string own = localization().getLanguageFileName();
    auto isChinese = [](std::string_view code) { return code.find("zh") != code.npos; };
    // Two codes that both contain zh count as the same, such as zh_CN and zh_TW.
    return language.empty() || language == own || (isChinese(language) && isChinese(own));
}

TextMeasure::TextMeasure(float fontSize) : m_label(Label::create({}, writtenFont, fontSize)) {}

float TextMeasure::heightOf(std::string_view original, std::string_view translation, float width) {
    return std::max(heightOf(original, width), heightOf(translation, width));
}

float TextMeasure::heightOf(std::string_view written, float width) {
    // Only the beginning of the text is hashed, and the width loses its fraction: 300.2 and 300.7
    // share an entry.
    size_t key = std::hash<std::string_view>()(written.substr(0, size_t(longestShownMessage) * longestCharacter)) + size_t(width);
    auto [known, isNew] = m_heights.try_emplace(key);
    if (isNew) {
        m_label->setMaxLineWidth(width);
        m_label->setString(readable(written));
        // Even an empty text gets the height of one line.
        known->second = std::max(m_label->getContentSize().height, m_label->getLineHeight());
    }
    return known->second;
}
