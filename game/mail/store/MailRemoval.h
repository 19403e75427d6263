#pragma once

#include <string>
#include <vector>

class MailInfo;

/// Deletes mails. They go at once, and come back when the server does not agree. `News::mailDeleted` is posted with the `index`
/// of the row that the caller names.
class MailRemoval {
public:
    /// Why a mail is still there; the higher reason counts.
    enum Kept : int { NotKept = 0, KeptAsSaved = 1, KeptForReward = 2 };
    /// The `index` of who has no row.
    static constexpr int noRow = -1;

    /// Removes one mail of whatever kind. Each of the next functions knows only one kind.
    static void deleteMail(const MailInfo& mail, int index = noRow);
    /// Removes plain mails; `uids` are joined by ",".
    static void removeMail(const std::string& uids, int index);
    /// Removes a whole conversation.
    static void removeDialogMail(const std::string& uid, int index);
    /// Removes many conversations: screens hear of it once.
    static void removeConversations(const std::vector<std::string>& uids);
    /// Removes a whole group of reports.
    static void removeResourceMail(const std::string& uid, int index);
    /// Removes one report of gathering, or one message.
    static void removeOneMailResource(const std::string& groupUid, const std::string& reportUid);
    static void removeMailDialog(const std::string& uid, const std::string& messageUid);
    /// Keeps deleted messages and reports away from a mail that the server may have sent anew before it heard of that.
    static void keepDeleted(const MailInfo& earlier, MailInfo& mail);
    /// Whether a mail is saved, and so can't be deleted, which the player is told.
    static bool tellIfSaved(const MailInfo& mail);

    // Only on the server
    static void removeMailFromServer(const std::string& uids, int num);

    // Only here
    /// Takes a mail away with its counts, unless it has to stay.
    static Kept updateMailCount(const std::string& uid);
    /// Takes away the mails of a tab from `MailTab::Notices` on, unless they have to stay. Its counts remain as they are.
    static Kept updateMailCountByType(int tab);

    // What the player has deleted in the Java part, which does its own counting
    static void deleteMailFromAndroid(int channel, int type, const std::string& uid, const std::string& partnerUid);
    static void deleteMailBySelectFromAndroid(const std::string& uids, const std::string& types);

    // Nothing in the game calls these.
    static void removeAllMailFromServer();
};
