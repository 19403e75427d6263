#pragma once

#include "game/chat/rooms/ChatRooms.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailService.h"
#include "game/mail/MailTranslation.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailGroups.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"

/// The one door to all that is done with mails. It only has its parts, each with a subject of its own: whoever needs something
/// names the part, as `MailStore::findMail`. What some parts know of the player ends with his session, as this does.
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
                       public MailRequests,
                       public ChatRooms {
public:
    static MailController* getInstance();

    using MailRemoval::removeMail;

    // Nothing in the game calls these.
    /// Removes mails from the game alone, not from the server; see `forgetMails`.
    static void removeMail(const std::string& uids) { forgetMails(uids); }
};
