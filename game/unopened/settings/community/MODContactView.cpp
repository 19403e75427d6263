/*
 * Puts the player in touch with a moderator who is asked for by language. The contact view fetches
 * the languages on offer and hands them to the language view. The choice does not come back
 * directly: it is stored on the device, and a news message makes the contact view read it again.
 * Sending a mail asks the server for a moderator and opens a conversation with the one it names.
 * The third view only explains how to become one.
 */
#include "game/unopened/settings/community/MODContactView.h"

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/mail/MailOpening.h"
#include "game/net/SendAndThen.h"
#include "game/settings/options/LanguageTile.h"
#include "game/texts/lord/Community.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/pictures/Flags.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/unopened/News.h"
#include "game/unopened/settings/community/ModCommands.h"

using namespace engine;

namespace {

// Choices are stored on the device under this key, so a new key would lose those already made.
constexpr auto languageKey = "usd_mod_language";
constexpr int levelForIntro = 10;

// "en" stands in until the player has chosen, whether or not the server offers it.
std::string chosenLanguage() { return deviceStore().text(languageKey, "en"); }

}  // namespace

bool MODContactView::init() {
    if (!setLayout("MODContactView")) return false;
    CCBLoadFile("MODFires", this);
    setTitleName(textFor(Text::mailTabModerators));
    fillBy(&MODContactView::askForLanguages);
    observe(News::contactFlagChosen, &MODContactView::changeFlagIcon);
    return true;
}

void MODContactView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_lanNode, m_contactBtn));
    layout.handler("onClickLanBtn", this, &MODContactView::onClickLanBtn);
    layout.handler("onClickSendMail", this, &MODContactView::onClickSendMail);
    layout.handler("onClickIntro", this, &MODContactView::onClickIntro);
}

void MODContactView::changeFlagIcon() {
    // An unknown code leaves the flag as it is.
    if (auto* language = Language::find(chosenLanguage())) showCountryFlag(m_lanNode, language->flag, 76);
}

void MODContactView::askForLanguages() {
    sendAndThen(new MODLanGetCommand(), this, &MODContactView::getMODLanguageFromSeverBack);
}

void MODContactView::getMODLanguageFromSeverBack(NetResult* result) {
    // A new answer replaces the earlier languages instead of adding to them.
    m_languages.clear();
    for (auto* entry : recordsOf(result->getParams()->array("langlist"))) m_languages.push_back(entry->text("lang"));
}

void MODContactView::onClickLanBtn() {
    // Nothing opens before the answer has come, or when it held no languages, since there would be
    // nothing to choose from.
    if (!m_languages.empty()) openFullView(MODLanguageView::create(m_languages));
}

void MODContactView::onClickSendMail() {
    // The language is read at the tap, so the latest choice counts.
    sendAndWait(new MODCommand(chosenLanguage()), m_contactBtn, this, &MODContactView::onGetModDataBack);
}

void MODContactView::onGetModDataBack(NetResult* result) {
    if (!isRunning()) return;  // the player has gone on to something else
    auto* moderator = result->getParams();
    MailOpening::openMailDialogViewFirst(moderator->text("name"), moderator->text("uid"), moderator->text("lang"),
                                         MailType::Moderator);
}

void MODContactView::onClickIntro() {
    // Level 9 gets the warning, level 10 opens the introduction.
    if (city().getMainCityLv() >= levelForIntro) openFullView(IntroPopUpView::create());
    else CCCommonUtils::flyWarning(textFor(Text::moderatorNeedsCastleLevel));
}

bool MODLanguageView::init(const std::vector<std::string>& codes) {
    if (!SettingsList::init(Text::languageSettings)) return false;
    CCBLoadFile("MODFires", this);
    ListRows rows;
    // Codes that the game does not know get no row. Each handler holds its own copy of the code,
    // because `codes` is only borrowed for this call and the tap comes later.
    for (auto& code : codes)
        if (auto* language = Language::find(code))
            rows.add<LanguageTile>(language, code == chosenLanguage(), LanguageTile::Handler([this, code] { choose(code); }));
    m_list->show(std::move(rows));
    return true;
}

void MODLanguageView::choose(const std::string& code) {
    // Must be stored before the news is posted, because `changeFlagIcon` takes no value from the
    // message and reads the device's store. After a choice of "fr" in the other order, it would
    // still draw the old flag.
    remember(languageKey, code);
    playSoundEffect("currency");
    leaveView(this);
    post(News::contactFlagChosen, boxed(code));
}

bool IntroPopUpView::init() {
    if (!SettingsList::init(Text::becomeModerator)) return false;
    CCBLoadFile("MODFires", this);
    ListRows rows;
    rows.add<TextRow>(textFor(Text::moderatorsKeepPeace), TextRow::Plain);
    // Each pair gives a heading and the text below it, so the four pairs make eight rows after the
    // opening one. A new section needs only another pair here.
    for (auto [heading, text] : {std::pair(Text::moderatorTasks, Text::moderatorTasksHint),
                                 {Text::moderatorRequirements, Text::moderatorRequirementsHint},
                                 {Text::moderatorBenefits, Text::moderatorBenefitsHint},
                                 {Text::moderatorApplication, Text::moderatorApplicationHint}}) {
        rows.add<TextRow>(textFor(heading), TextRow::Heading);
        rows.add<TextRow>(textFor(text), TextRow::Plain);
    }
    m_list->show(std::move(rows));
    return true;
}
