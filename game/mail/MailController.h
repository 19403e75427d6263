#pragma once

#include "game/chat/rooms/ChatRooms.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailService.h"
#include "game/mail/MailTranslation.h"
#include "game/mail/OutgoingMail.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailGroups.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"

/// Keeper of the player's mail: the one door to all that its bases do, each on a subject of its own. The mails and their counters
/// stand in the game state.
class MailController : public engine::Object,
                       public MailStore,
                       public MailContents,
                       public MailGroups,
                       public MailConversations,
                       public MailRemoval,
                       public MailSelection,
                       public MailOpening,
                       public MailTranslation,
                       public MailService,
                       public ChatRooms {
public:
    static MailController* getInstance();

    using MailRemoval::removeMail;

    /// Asks for what mails hold; several uids and types are joined by "|". "mailContentRead" brings the uid of each.
    void readMailFromServer(const std::string& uids, const std::string& types);
    /// Tells the server that a mail has been read, and nothing more; see `markRead`.
    void notyfyReadMail(const std::string& uid, int type);
    /// Asks for more of a `MailList` of which `held` are there. "mailListAdd" brings how many have come.
    void reloadMailMore(int list, int held, int wanted = MailList::pageSize);
    /// Asks for older messages of a conversation of which `held` are there. "mailListAdd" brings how many have come.
    void requestMoreMail(const std::string& partnerUid, const std::string& uid, int held);

    /// `onAnswered` gets the `NetResult`. Returns what is on its way; null when the receiver or the contents are missing, which
    /// the player is told.
    engine::Weak<CommandBase> sendMail(const OutgoingMail& mail, engine::Callback* onAnswered = nullptr);

    /// Tells the player, once while the program runs, that his mailbox is filling up.
    void showMailWarning();
    static inline std::set<std::string> warningShown;  // the lords who have read it

    // Nothing in the game calls these.
    /// Removes mails from the game alone, not from the server; see `forgetMails`.
    static void removeMail(const std::string& uids) { forgetMails(uids); }
};

inline MailController& mails() { return *MailController::getInstance(); }
