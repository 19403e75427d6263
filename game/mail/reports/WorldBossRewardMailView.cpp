/*
 * Builds the page for what a boss fight has earned: a banner with neither description nor place,
 * then the mail's own text with its markup resolved, its rewards and a button for sharing, in that
 * order.
 */
#include "game/mail/reports/WorldBossRewardMailView.h"

#include "game/base/LocalController.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailRows.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"

bool WorldBossRewardMailView::init(MailInfo* mail) { return initWithMail(mail, textFor(Text::worldBoss)); }

void WorldBossRewardMailView::addHead(ListRows& rows) {
    rows.add<MailBanner>(MailBanner::Data{"worldBossMail.png", textFor(Text::bossReport), "", mail().createTime});
}

void WorldBossRewardMailView::addContents(ListRows& rows) {
    addMailText(rows, markedRuns(mail().showContent));
    addMailRewards(rows, mail());
    addShareButton(rows, mail());
}
