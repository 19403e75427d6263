#pragma once

#include "engine/base/Values.h"
#include "game/mail/MailService.h"
#include "game/models/mail/MailTypes.h"

#include <string>

class MailDialogInfo;
class MailInfo;

/// Messages between two players: all with one partner lie in one mail, oldest first. Those with or as a moderator lie apart.
class MailConversations {
public:
    /// The conversation with a partner, null for none. Of `type` it only matters whether it is a moderator's.
    static MailInfo* findConversation(const std::string& partnerUid, int type);
    /// The conversation with the player of this name, however it was typed.
    static MailInfo* findNamed(const std::string& name);
    /// The conversation with a player, begun if need be; `name` is what he is called now. Until it has a message it is stored
    /// under the partner's uid, and is not counted.
    static MailInfo& conversationWith(const std::string& name, const std::string& partnerUid, const std::string& language,
                                      int type);

    /// Adds a message that has just come to its conversation, or begins that.
    static void addPushedMessage(const engine::Dictionary* message);
    /// Begins a conversation with its first message.
    static void pushMailDialogFirst(const engine::Dictionary* message);
    /// Adds the newest message to the conversation under this uid, which is made if need be. `channel` is a `ServiceChannel`.
    static void addOneDialogToMailEnd(const engine::Dictionary* message, const std::string& uid,
                                      int channel = ServiceChannel::Conversation);
    /// Adds an older message, unless it is there already. Returns its record.
    static MailDialogInfo* addOlderMessage(MailInfo& mail, const engine::Dictionary* message);
    /// Adds a page of older messages, newest first; `wanted` is how many were asked for.
    static void addOlderPage(MailInfo& mail, const engine::Array* page, int wanted);
    /// Takes the "chats", newest first, and the counts that "mail.read" has brought.
    static void refreshMailDialogContent(MailInfo& mail, const engine::Dictionary* content);

    /// Keeps a conversation that has no message yet: the mailbox has been fetched anew, and knows nothing of it.
    static void keepBegun(MailInfo& earlier);

    /// Prepares a conversation whose last message was deleted to begin anew with the next: the server has forgotten it.
    static void forgetIfEmptied(MailInfo& mail);
    /// Saves a conversation or a group of reports, or lets it be deleted again. The player is told once the server agrees.
    static void toggleSaved(const MailInfo& mail);
    /// Tells the player that a mail has been saved, or is no longer.
    static void tellSaved(bool isSaved);
    /// Marks all of a conversation, or of a group of reports, as seen.
    static void exitMailDialog(MailInfo& mail);
    /// Tells only the server that the player has seen all of a conversation.
    static void notyfyReadChatMail(const std::string& partnerUid, bool isModerators);

    // Nothing in the game calls these.
    /// Adds an older message to a conversation, and tells screens and the Java part.
    static void addOneDialogToMail(const engine::Dictionary* message, const std::string& uid);
};
