/*
 * Builds mail as JSON text, sends it to the practice server and reads the resulting groups back
 * from MailStore. The report helpers only make text; sendJson parses it and passes it on to
 * sendMail, after which the group getters look up the first mail of their folder type.
 * leaveOutOlderMails instead changes the data that a later log-in delivers.
 */
#pragma once

#include "engine/system/Json.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailFolderInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"

// Conversations and groups of reports for the tests of their screens.

inline std::string sendJson(PracticeServer& server, std::string_view mail) {
    return sendMail(server, engine::parseJsonDictionary(mail));
}

// The text in more is put between two commas as it stands, so it must be at least one complete
// JSON member without a comma at either end. Health above 0 gives 0 exp, otherwise 1200.
inline std::string monsterReport(int healthLeft, std::string_view more = R"("firstKill": 0)") {
    return fmt::format(R"({{"type": 18, "xy": 769206, {}, "def": {{"id": "91001", "mmhp": 100, "mchp": {}}},
        "att": {{"total": 3000, "survived": 2960, "hurt": 40, "powerLost": 64, "exp": {}}}}})",
                       more, healthLeft, healthLeft > 0 ? 0 : 1200);
}

inline constexpr auto gatheringReport =
    R"({"type": 5, "pointId": 769204, "level": 4, "reason": "normal", "reward": [{"t": 0, "v": 12000}],
    "drop": [{"type": 7, "value": {"itemId": "200201", "rewardAdd": 2}}, {"type": 6, "value": 77}]})";

/// From now on fresh data bring only the first page of the mailbox, and that is full of what has come since.
inline void leaveOutOlderMails(PracticeServer& server) {
    server.onLogIn([since = ServerTime::now()](PracticeServer&, engine::Dictionary& data) {
        auto timeOf = [](auto& mail) { return mail->integer64("createTime"); };
        auto mails = recordsIn(*data.array("mails"));
        std::ranges::stable_sort(mails, std::greater(), timeOf);
        auto* firstPage = engine::Array::create();
        // The mails are sorted newest first, so the check for an empty page lets the newest one in
        // even if it is older than since.
        for (auto& mail : mails)
            if (firstPage->empty() || timeOf(mail) >= since) firstPage->add(mail);
        data.set("mails", firstPage);
    });
}

// The cast is unchecked and relies on the folder type alone to tell the class.
inline MailMonsterCellInfo* monsterGroup() {
    return static_cast<MailMonsterCellInfo*>(MailStore::firstMailOfType(MailType::MonsterFolder));
}
inline MailResourceCellInfo* gatheringGroup() {
    return static_cast<MailResourceCellInfo*>(MailStore::firstMailOfType(MailType::ResourceFolder));
}
