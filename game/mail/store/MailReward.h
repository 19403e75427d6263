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
/// Whether a mail must not be deleted for the sake of its reward. That waits also for who has yet to install the version which
/// brings it, as long as he can.
bool isAwaited(const MailInfo& mail);

}  // namespace MailReward
