/*
 * Compares the app's version with the one that a mail names, and derives from that whether a
 * reward can be collected, waits for an update, or neither; for rewards of mails other than
 * announcements the versions don't matter.
 */
#include "game/mail/store/MailReward.h"

#include "game/base/text/Strings.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"

MailReward::App MailReward::appFor(const MailInfo& mail) {
    auto& own = state().version;
    // Both need three parts: "4.1" on either side gives `Unknown`, and an announcement's reward is
    // then not awaited.
    for (auto& version : {own, mail.version})
        if (CCCommonUtils::splitString(version, ".").size() < 3) return App::Unknown;
    return CCCommonUtils::compareVersions(own, mail.version) < 0 ? App::Older : App::UpToDate;
}

bool MailReward::canInstall(const MailInfo& mail) {
    return appFor(mail) == App::Older && !(state().updateUrl.empty() && state().updateApk.empty());
}

bool MailReward::canCollect(const MailInfo& mail) {
    bool isForAnyApp = mail.type != MailType::Announcement;
    return mail.hasRewardToTake() && (isForAnyApp || appFor(mail) == App::UpToDate);
}

bool MailReward::isForLaterApp(const MailInfo& mail) {
    return mail.hasRewardToTake() && mail.type == MailType::Announcement && appFor(mail) == App::Older;
}

bool MailReward::isAwaited(const MailInfo& mail) { return canCollect(mail) || isForLaterApp(mail); }
