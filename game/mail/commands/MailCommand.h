#pragma once

#include "game/net/CommandBase.h"

#include <functional>

class MailInfo;

/// A request about the mailbox. Most are carried out in the game before the server has agreed.
class MailCommand : public CommandBase {
public:
    /// Sets what undoes the change in the game when the server refuses. The lists hear of it. Without an answer it may have been
    /// done all the same: the fresh data tell.
    void setTakeBack(std::function<void()> takeBack) { m_takeBack = std::move(takeBack); }

protected:
    MailCommand(std::string_view name, RefusalNotice notice);

    /// Adds a parameter, unless it is empty.
    void putFilled(std::string_view key, const std::string& text);
    /// Takes the lists and counters anew from the reply to a request about many mails.
    static void reloadMails(const engine::Dictionary* params);

    void handleRefusal(engine::Dictionary*) override;

private:
    std::function<void()> m_takeBack;
};

/// A conversation or a group of reports, as the "chatMail" requests name it.
struct MailThread {
    static constexpr int noGroup = -1;
    static MailThread of(const MailInfo& mail);

    void putInto(CommandBase& command) const;

    std::string partnerUid = {};
    bool isModerators = false;
    int groupType = noGroup;
    std::string mailUid = {};
};
