#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/models/mail/MailTypes.h"

#include <functional>
#include <string>
#include <vector>

class MailInfo;

/// Makes records of the server's mails, keeps them by uid, and finds them again.
class MailStore {
public:
    /// What the rules limit, for `isMailFull`.
    enum Limit : int { PersonalMails = 0, OtherMails = 1, SavedMails = 2 };

    /// A stored mail, null for none.
    static MailInfo* findMail(const std::string& uid);
    /// The first mail that fits, in the order of the uids; null for none.
    static MailInfo* firstMail(const std::function<bool(const MailInfo&)>& fits);
    static MailInfo* firstMailOfType(int type);
    /// The same among the mails from one sender; the others are not looked at.
    static MailInfo* firstMailFrom(const std::string& senderUid, const std::function<bool(const MailInfo&)>& fits);

    /// What stands in an earlier record's place: a reply has brought it again, or news have begun its group or conversation anew.
    static MailInfo* findToday(const MailInfo& earlier);

    /// A record of the class that the mail's type asks for. It is not stored.
    static MailInfo* parseMail(const engine::Dictionary* data);
    /// Stores a mail in the place of any other under its key. Nothing is counted.
    static void storeMail(MailInfo* mail);
    /// Keeps a mail that the player reads or writes, although fetching the mailbox anew brings only its first pages. Returns the
    /// record of today.
    static MailInfo& keepInUse(MailInfo& mail);
    /// Returns what was stored.
    static CCSafeObject<MailInfo> takeMail(const std::string& uid);
    static void removeMails(const std::function<bool(const MailInfo&)>& fits);

    /// Stores a new mail and counts it, or, `withContent`, an older one that brings its "detail".
    static void addMailToList(const engine::Dictionary* data, bool withContent);
    static void addMail(const engine::Dictionary* data, bool withContent = false, bool notify = false);
    /// Stores a mail that the Java part has kept in its own way. It is never counted.
    static void addMailFromAndroidToList(engine::Dictionary* data, bool withContent);

    /// Marks a mail as read, here and on the server. Its messages or reports stay unread until `exitMailDialog`.
    static void markRead(MailInfo& mail);

    static bool isMailFull(int limit);
    /// How many mails of a tab are stored; the system's count with those of the studio, the reports and the moderators.
    static int getCountByType(int tab);
    /// Asks for a folder's first page when the last mail that the game held of it has gone, though the server has more: the
    /// mailbox shows a folder only by such a mail.
    static void refillFolder(int tab);

    /// Posts `News::mailsChanged` and `News::savedMailsChanged`.
    static void postListsChanged();
    /// Posts `News::mailsChanged` and `News::conversationChanged`.
    static void postConversationsChanged();

    // Nothing in the game calls these.
    /// Takes mails out, whose uids are joined by ","; a saved one just loses its mark.
    static void forgetMails(const std::string& uids);
    static void addMails(const engine::Array* mails, bool withContent);
    static int getMailTabTypeByInfo(const MailInfo& mail);
    /// Sorts mails, newest first.
    static void getSortMailByTime(std::vector<std::string>& uids);
};
