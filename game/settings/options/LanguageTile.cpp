/*
 * Keeps the fixed table of languages and looks them up by code, for the tiles of a grid and for
 * the note on a translated message. A tile takes its name and flag from a row of the table and
 * keeps the handler that its tap calls.
 */
#include "game/settings/options/LanguageTile.h"

#include "game/base/LocalController.h"
#include "game/common/texts/NameTexts.h"
#include "game/texts/lord/Community.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/pictures/Flags.h"

using namespace engine;

namespace {

// Lives as long as the program, so pointers from `find` and spans from `all` stay valid.
constexpr Language languages[] = {
    {"en", "GbUs", "English", Text::languageEnglish},
    {"fr", "FR", "Français", Text::languageFrench},
    {"de", "DE", "Deutsch", Text::languageGerman},
    {"ru", "RU", "Pусский", Text::languageRussian},
    {"ko", "KR", "한국어", Text::languageKorean},
    {"th", "TH", "ไทย", Text::languageThai},
    {"ja", "JP", "日本語", Text::languageJapanese},
    {"pt", "BrPr", "Português", Text::languagePortuguese},
    {"es", "ES", "Español", Text::languageSpanish},
    {"tr", "TR", "Türkçe", Text::languageTurkish},
    {"id", "ID", "Indonesia", Text::languageIndonesian},
    {"zh_TW", "TW", "繁體中文", Text::languageTraditionalChinese},
    {"zh_CN", "CN", "简体中文", Text::languageSimplifiedChinese},
    {"it", "IT", "Italiano", Text::languageItalian},
    {"pl", "PL", "Polski", Text::languagePolish},
    {"nl", "NL", "Nederlands", Text::languageDutch},
    {"ar", "AE", "العربية", Text::languageArabic},
    {"ro", "RO", "Română", Text::languageRomanian},
};

}  // namespace

std::span<const Language> Language::all() { return languages; }

const Language* Language::find(std::string_view code) {
    // Maps the chat's codes onto the table's: "zh-Hans" finds the row "zh_CN", and "ms" borrows
    // the Indonesian one. Other codes must match a row exactly, including case.
    code = code == "zh-Hans" ? "zh_CN" : code == "zh-Hant" ? "zh_TW" : code == "ms" ? "id" : code;
    auto* found = std::ranges::find(languages, code, &Language::code);
    return found == std::end(languages) ? nullptr : found;
}

std::string translationNote(const std::string& code) {
    auto* language = Language::find(code);
    // A code without a row has no name key, so the code itself is shown, limited by
    // `longestShownName`.
    return textFor(Text::translatedFrom, language ? textFor(language->nameKey) : readable(code, longestShownName));
}

// Neither argument is checked: `language` must not be null, and an empty `onChoose` would throw at
// the tap.
void LanguageTile::setData(const Language* language, bool isChosen, const Handler& onChoose) {
    m_onChoose = onChoose;
    m_name->setString(language->name);
    m_iconBG->setVisible(isChosen);
    showCountryFlag(m_picNode, language->flag, 88);
}

void LanguageTile::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_iconBG, m_picNode, m_name)); }
