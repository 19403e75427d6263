/*
 * Fills the reading view with the news of a game version: a banner, the text, the rewards, and a
 * main button that fits the state of the reward.
 */
#include "game/mail/letters/MailAnnouncePopUp.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/store/MailReward.h"
#include "game/texts/mail/Letters.h"

using namespace engine;

bool MailAnnouncePopUp::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return initWithMail(mail, textFor(Text::updateMailTitle));
}

void MailAnnouncePopUp::addHead(ListRows& rows) {
    rows.add<MailBanner>(
        MailBanner::Data{"mail_update.png", textFor(Text::updateMailVersion, mail().version), mail().title, mail().createTime});
}

void MailAnnouncePopUp::addContents(ListRows& rows) {
    rows.add<MailHeading>(textFor(Text::updateMailNews));
    addMailText(rows, plainRuns(mail().showContent));
    if (MailReward::appFor(mail()) != MailReward::App::Unknown) addMailRewards(rows, mail(), Text::updateMailRewards);
}

// Collecting comes first. Installing is offered when nothing can be collected but an update can be
// installed; otherwise the empty action is returned.
MailReadingView::MainAction MailAnnouncePopUp::mainAction() {
    if (MailReward::canCollect(mail())) return MailReadingView::mainAction();
    if (!MailReward::canInstall(mail())) return {};
    return {textFor(Text::updateMailInstall), [] { theGame().updateVersion(); }};
}
