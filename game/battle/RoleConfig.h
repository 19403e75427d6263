#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/MailInfo.h"
#include "game/net/NetResult.h"

/// What the next replay of a battle shows.
class RoleConfig : public engine::Object {
public:
    static RoleConfig* shareConfig() {
        static auto* config = new RoleConfig;
        return config;
    }

    /// Learns how each kind of soldier is animated; once.
    void initSoldierConfig();

    std::string reportUid;                                     // of the mail
    std::string memberUid;                                     // of the fight in a group of monster reports
    std::string defenderName;                                  // where the report has none
    CCSafeObject<MailInfo> sharedReport = MailInfo::create();  // the last that was opened from the chat
    CCSafeObject<NetResult> pveResult;
    int copyId = 0;  // the battle that the player fights alone; 0 for one that a mail reports
};
