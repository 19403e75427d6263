#pragma once

#include "game/models/mail/MailTypes.h"

#include <set>
#include <string>

class MailInfo;

/// Brings mails before the player.
class MailOpening {
public:
    /// Marks a mail as read and opens the view of its kind.
    static void openMailReadPop(const std::string& uid);
    /// Opens the view of a mail's kind for the Java part. It leads back to the Java part's list of mails.
    static void showMailPopupFromAnroid(MailInfo* mail);
    /// Opens a conversation or a room of the mailbox.
    static void openConversation(MailInfo& mail);
    /// Opens the conversation with a player, be it new. `name` is what he is called now. `language` and `type` are for one with
    /// a moderator.
    static void openMailDialogViewFirst(const std::string& name, const std::string& uid, const std::string& language = {},
                                        int type = MailType::Player);
    /// Opens the conversation with a player whom the game knows from what he has written: he may have taken another name since.
    static void writeBackTo(const std::string& nameThen, const std::string& uid);
    /// Why a button that opens the conversation with this player is of no use; empty unless it is the player himself. His
    /// conversation with himself holds what he has written to all his allies.
    static std::string obstacleToWriteTo(const std::string& uid);

    /// Tells the player, once while the program runs, that his mailbox is filling up.
    static void showMailWarning();
    static inline std::set<std::string> warningShown;  // the lords who have read it
};
