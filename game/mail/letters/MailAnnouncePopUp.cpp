#include "game/mail/letters/MailAnnouncePopUp.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailRows.h"
#include "game/models/State.h"
#include "game/texts/mail/Letters.h"

using namespace engine;

bool MailAnnouncePopUp::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return initWithMail(mail, textFor(Text::updateMailTitle));
}

MailAnnouncePopUp::App MailAnnouncePopUp::app() const {
    auto& own = state().version;
    for (auto& version : {own, mail().version})
        if (CCCommonUtils::splitString(version, ".").size() < 3) return App::Unknown;
    return CCCommonUtils::compareVersions(own, mail().version) < 0 ? App::Older : App::UpToDate;
}

void MailAnnouncePopUp::addHead(ListRows& rows) {
    rows.add<MailBanner>(
        MailBanner::Data{"mail_update.png", textFor(Text::updateMailVersion, mail().version), mail().title, mail().createTime});
}

void MailAnnouncePopUp::addContents(ListRows& rows) {
    rows.add<MailHeading>(textFor(Text::updateMailNews));
    addMailText(rows, plainRuns(mail().showContent));
    if (app() != App::Unknown) addMailRewards(rows, mail(), Text::updateMailRewards);
}

bool MailAnnouncePopUp::canInstall() const {
    return app() == App::Older && !(state().updateUrl.empty() && state().updateApk.empty());
}

bool MailAnnouncePopUp::isKeptForReward() const { return mail().hasRewardToTake() && (app() == App::UpToDate || canInstall()); }

MailReadingView::MainAction MailAnnouncePopUp::mainAction() {
    if (app() == App::UpToDate && mail().hasRewardToTake()) return MailReadingView::mainAction();
    if (!canInstall()) return {};
    return {textFor(Text::updateMailInstall), [] { theGame().updateVersion(); }};
}
