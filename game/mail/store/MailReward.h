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
/// Whether a mail must not be deleted for the sake of its reward. That waits also for a version of the game which the player has
/// yet to install.
bool isAwaited(const MailInfo& mail);
/// Whether he can have it now: he collects it, or installs that version.
bool isInReach(const MailInfo& mail);

}  // namespace MailReward
