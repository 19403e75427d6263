#include "game/settings/options/LanguageTile.h"

#include "game/base/LocalController.h"
#include "game/common/texts/NameTexts.h"
#include "game/ui/pictures/Flags.h"

using namespace engine;

namespace {

constexpr Language languages[] = {
    {"en", "GbUs", "English", "102913"},   {"fr", "FR", "Français", "102917"},    {"de", "DE", "Deutsch", "102919"},
    {"ru", "RU", "Pусский", "102920"},     {"ko", "KR", "한국어", "102921"},      {"th", "TH", "ไทย", "102935"},
    {"ja", "JP", "日本語", "102928"},      {"pt", "BrPr", "Português", "102918"}, {"es", "ES", "Español", "102916"},
    {"tr", "TR", "Türkçe", "102936"},      {"id", "ID", "Indonesia", "102941"},   {"zh_TW", "TW", "繁體中文", "102915"},
    {"zh_CN", "CN", "简体中文", "102914"}, {"it", "IT", "Italiano", "102922"},    {"pl", "PL", "Polski", "102931"},
    {"nl", "NL", "Nederlands", "102930"},  {"ar", "AE", "العربية", "103052"},     {"ro", "RO", "Română", "115619"},
};

}  // namespace

std::span<const Language> Language::all() { return languages; }

const Language* Language::find(std::string_view code) {
    code = code == "zh-Hans" ? "zh_CN" : code == "zh-Hant" ? "zh_TW" : code == "ms" ? "id" : code;
    auto* found = std::ranges::find(languages, code, &Language::code);
    return found == std::end(languages) ? nullptr : found;
}

std::string translationNote(const std::string& code) {
    auto* language = Language::find(code);
    return textFor("105321", language ? textFor(language->nameKey) : readable(code, longestShownName));
}

void LanguageTile::setData(const Language* language, bool isChosen, const Handler& onChoose) {
    m_onChoose = onChoose;
    m_name->setString(language->name);
    m_iconBG->setVisible(isChosen);
    showCountryFlag(m_picNode, language->flag, 88);
}

void LanguageTile::bindLayout(LayoutBinder& layout) {
    layout.member("m_iconBG", m_iconBG);
    layout.member("m_picNode", m_picNode);
    layout.member("m_name", m_name);
}
