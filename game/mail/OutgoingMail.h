#pragma once

#include "game/models/mail/MailTypes.h"

#include <string>

/// What the player writes to somebody.
struct OutgoingMail {
    std::string targetUid = {};  // whom it is for; empty where the player has typed a name
    std::string toName = {};     // as he is called here, and perhaps no longer
    std::string title = {};
    std::string contents = {};
    std::string allianceId = {};  // when it goes to all members
    std::string mailUid = {};     // of the conversation in which it is written
    bool getUnread = false;       // asks for the conversation's counts
    int type = MailType::Player;
    std::string partnerUid = {};  // of the conversation in whose box it was typed
    std::string thanksUid = {};
    bool showTip = true;             // the player is told how it went
    std::string sendLocalTime = {};  // of what was typed in the Java part
};
