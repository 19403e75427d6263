#pragma once

#include "game/chat/WordsCommand.h"
#include "game/mail/commands/MailCommand.h"
#include "game/mail/OutgoingMail.h"
#include "game/mail/store/MailConversations.h"

/// Writes to a player or to all allies. The message then joins its conversation, and `News::mailSent` is posted.
class MailSendCommand : public WordsCommand {
public:
    explicit MailSendCommand(const OutgoingMail& mail);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    void confirm() const;

    OutgoingMail m_mail;
};

/// Sends items in a wrapping, which is used up; to several players when their `uids` are joined by ",".
/// `News::giftAnswered` brings 1 when they have gone, else 0.
class MailGiftSendCommand : public MailCommand {
public:
    MailGiftSendCommand(const std::string& name, int wrappingId, int giftId, const std::string& contents,
                        const std::string& uids = {}, int giftCount = 0);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    void takeItems(const engine::Dictionary* params) const;
    void addToConversation(const engine::Dictionary* params) const;

    std::string m_name, m_contents, m_uids;
    int m_wrappingId, m_giftId, m_giftCount;
};
