#pragma once

#include "game/base/CCSafeObject.h"

#include <map>
#include <string>
#include <vector>

class MailInfo;

/// Keeps what other answers have brought. Fresh data have only the first page of the mailbox, of each mail only its line, and of
/// a conversation or a group only the newest entries.
class MailRenewal : public engine::Object {
public:
    static MailRenewal* getInstance();

    /// Lays what was held before beside the mails that the data have brought.
    void keepFetched(const std::map<std::string, CCSafeObject<MailInfo>>& earlier);
    /// Whether fresh data have come without a mail, and no page since: it is on a later one, or deleted.
    bool isDoubted(const MailInfo& mail) const;
    /// Adds to a conversation or a group what had been fetched of it beyond its newest entries.
    static void keepOlderEntries(MailInfo& mail, const MailInfo& earlier);

private:
    std::vector<CCSafeObject<MailInfo>> m_doubted;
};
