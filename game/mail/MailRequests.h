#pragma once

#include "engine/base/Weak.h"
#include "game/mail/OutgoingMail.h"

#include <string>

class CommandBase;
namespace engine {
class Callback;
}

/// What the game asks the server about mails, and what the player writes.
class MailRequests {
public:
    /// Asks for what mails hold; several uids and types are joined by "|". `News::mailContentCame` brings the uid of each.
    static void readMailFromServer(const std::string& uids, const std::string& types);
    /// Tells the server that a mail has been read, and nothing more; see `MailStore::markRead`.
    static void notyfyReadMail(const std::string& uid, int type);
    /// Asks for more of a `MailList` of which `held` are there. `News::olderMailsCame` brings how many have come.
    static void reloadMailMore(int list, int held, int wanted = MailList::pageSize);
    /// Asks for older messages of a conversation of which `held` are there. `News::olderMailsCame` brings how many have come.
    static void requestMoreMail(const std::string& partnerUid, const std::string& uid, int held);

    /// `onAnswered` gets the `NetResult`. Returns what is on its way; null when the receiver or the contents are missing, which
    /// the player is told.
    static engine::Weak<CommandBase> sendMail(const OutgoingMail& mail, engine::Callback* onAnswered = nullptr);
};
