/*
 * Lists the languages of the game, and below them a switch for each language that the chat can
 * translate. Choosing a language asks first, and then changeTo replaces the texts and logs the
 * player out. The chat switches act at once and need no new login.
 */
#include "game/unopened/settings/options/LanguageSettingView.h"

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatTranslation.h"
#include "game/login/LogoutCommand.h"
#include "game/login/packages/UpdateManager.h"
#include "game/settings/options/LanguageTile.h"
#include "game/texts/lord/Community.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

void changeTo(const Language& language) {
    // Choosing the language already in use must not log the player out.
    if (language.code == localization().getLanguageFileName()) return;
    UpdateManager::deleteVersion();  // the texts that were downloaded are another language's
    remember("preferred-language", language.code);
    localization().purgeData();
    localization().init();
    LogoutCommand::logOut();
    // Comes last, as this view is itself among the popups that are removed.
    popups().removeAllPopupView();
}

void askToChangeTo(const Language& language) {
    // The dialog keeps only a reference to the language, as does the tile that opens it, so the
    // list from Language::all() must outlive them both.
    auto* dialog = YesNoDialog::show(textFor(Text::askToChangeLanguage, textFor(language.nameKey)),
                                     [&language] { changeTo(language); });
    if (dialog) dialog->hideNoButton();
}

Switch translationSwitch(const Dictionary* source) {
    auto language = source->text("type");
    // The switch says "translate" while the store says "read as written", so both functions
    // negate: turning it on stores false.
    return {textFor(source->text("name")), "", [language] { return !ChatTranslation::isReadAsWritten(language); },
            [language](bool isTranslated) { ChatTranslation::setReadAsWritten(language, !isTranslated); }};
}

}  // namespace

bool LanguageSettingView::init() {
    if (!SettingsList::init(Text::languageSettings)) return false;
    ListRows rows;
    for (auto& language : Language::all()) {
        bool isSpoken = language.code == localization().getLanguageFileName();
        rows.add<LanguageTile>(&language, isSpoken, LanguageTile::Handler([&language] { askToChangeTo(language); }));
    }
    rows.add<TextRow>(textFor(Text::chatTranslation), TextRow::Heading);
    rows.add<TextRow>(textFor(Text::chatTranslationHint), TextRow::Plain);
    for (auto* source : recordsOf(groupFor("changeLanguage")))
        if (source->text("open") != "1") rows.add<SwitchRow>(translationSwitch(source));
    m_list->show(std::move(rows));
    return true;
}
