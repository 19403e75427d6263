#pragma once

#include "game/models/mail/MailTypes.h"

#include <string>

/// What the player writes to somebody.
struct OutgoingMail {
    std::string toName = {};
    std::string title = {};
    std::string contents = {};
    std::string allianceId = {};  // when it goes to all members
    std::string mailUid = {};     // of the conversation in which it is written
    bool getUnread = false;       // asks for the conversation's counts
    int type = MailType::Player;
    std::string partnerUid = {};  // of the conversation in whose box it was typed
    std::string thanksUid = {};
    bool showTip = true;             // the player is told how it went
    std::string sendLocalTime = {};  // this and the next come from the Java part
    std::string targetUid = {};
};
