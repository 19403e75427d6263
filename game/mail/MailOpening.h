#pragma once

#include "game/models/mail/MailTypes.h"

#include <string>

class MailInfo;

/// Brings a mail before the player.
class MailOpening {
public:
    /// Marks a mail as read and opens the view of its kind.
    static void openMailReadPop(const std::string& uid);
    /// Opens that view for the Java part, to whose list it leads back.
    static void showMailPopupFromAnroid(MailInfo* mail);
    /// Opens a conversation or a room of the mailbox.
    static void openConversation(MailInfo& mail);
    /// Opens the conversation with a player, be it new. `name` is what he is called now. `language` and `type` are for one with
    /// a moderator.
    static void openMailDialogViewFirst(const std::string& name, const std::string& uid, const std::string& language = {},
                                        int type = MailType::Player);
    /// Does so with a player whom the game knows from what he has written: he may have taken another name since.
    static void writeBackTo(const std::string& nameThen, const std::string& uid);
    /// Why a button that does so is of no use to the player; empty for anybody but himself. In the conversation with himself
    /// stands what he has written to all his allies.
    static std::string obstacleToWriteTo(const std::string& uid);
};
