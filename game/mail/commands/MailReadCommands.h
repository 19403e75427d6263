#pragma once

#include "game/mail/commands/MailCommand.h"
#include "game/net/Query.h"

/// Asks for what mails hold; several uids and types are joined by "|".
class MailReadCommand : public MailCommand, public Query {
public:
    MailReadCommand(const std::string& uids, const std::string& types);
    /// Marks a report as one that somebody has shared: only whoever sends the command hears of it.
    void setFromChat(bool isFromChat = true) { m_isFromChat = isFromChat; }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    bool m_isFromChat = false;
};

/// The player has opened a mail.
class MailReadStatusCommand : public MailCommand {
public:
    MailReadStatusCommand(const std::string& uid, int type);
};

/// The player has seen all of a conversation or a group.
class MailDialogReadCommand : public MailCommand {
public:
    explicit MailDialogReadCommand(const MailThread& thread);
};

/// Asks for more of a `MailList`. However that ends, `News::olderMailsCame` tells how many have come.
class MailReadBatchCommand : public MailCommand, public Query {
public:
    MailReadBatchCommand(int list, int held, int wanted);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    int m_list;
};

/// Asks for older messages of a conversation, unless the Java part looks after those. The player has not asked for the first of
/// them, and reads no refusal.
class MailDialogReadBatchCommand : public MailCommand, public Query {
public:
    /// The "type" under which the server keeps conversations with moderators.
    static constexpr int moderatorsList = 9;

    MailDialogReadBatchCommand(const std::string& partnerUid, const std::string& mailUid, int held, int wanted);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    MailInfo* findConversation() const;

    std::string m_partnerUid, m_mailUid;
    bool m_isModerators = false;
    int m_wanted;
};

/// Asks for a battle, round by round.
class MailFightReportCommand : public MailCommand, public Query {
public:
    explicit MailFightReportCommand(const std::string& reportUid);
};

// Nothing in the game uses this class.
/// Asks for translations of the messages in some mails, whose uids are joined by ",".
class MailDialogTranslateCommand : public MailCommand, public Query {
public:
    MailDialogTranslateCommand(const std::string& messageUids, const std::string& mailUids);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_mailUids;
};
