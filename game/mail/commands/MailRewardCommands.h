#pragma once

#include "game/mail/commands/MailKeepingCommands.h"

/// Takes a mail's reward. However that ends, `News::mailRewardAnswered` brings the mail's uid.
class MailGetRewardCommand : public MailCommand {
public:
    MailGetRewardCommand(const std::string& uid, int type);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override { postRewardNews(); }

private:
    void postRewardNews() const;

    std::string m_uid;
    int m_type;
};

/// Takes the rewards of several mails and tabs.
class MailBatchRewardCommand : public MailBatchCommand {
public:
    MailBatchRewardCommand(const std::string& uids, const std::string& types)
        : MailBatchCommand("mail.reward.batch", uids, types) {}

protected:
    using MailBatchCommand::MailBatchCommand;
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes the rewards of mails and tabs, and marks them as read; without any named, all, and the chat rooms with them.
class MailReadAllCommand : public MailBatchRewardCommand {
public:
    explicit MailReadAllCommand(const std::string& uids = {}, const std::string& types = {})
        : MailBatchRewardCommand("mail.read.all", uids, types), m_readsRooms(uids.empty() && types.empty()) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    bool m_readsRooms;
};
