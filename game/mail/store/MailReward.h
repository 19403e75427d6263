#pragma once

class MailInfo;

/// What stands between the player and a mail's reward. An announcement of a new version of the game has gifts for those who have
/// installed it.
namespace MailReward {

enum class App { Unknown, Older, UpToDate };

/// How the app stands to the version that a mail announces.
App appFor(const MailInfo& mail);
/// Whether the game knows where the announced version is to be had.
bool canInstall(const MailInfo& mail);
/// Whether the player can collect it right now. Until he has, the mail can't be deleted.
bool canCollect(const MailInfo& mail);
/// Whether it waits for a version of the game that he has yet to install. He may delete the mail all the same, after a
/// question.
bool isForLaterApp(const MailInfo& mail);
/// Whether either is so: the mail stays when many are deleted at once.
bool isAwaited(const MailInfo& mail);

}  // namespace MailReward
