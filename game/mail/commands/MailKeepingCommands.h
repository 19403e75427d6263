#pragma once

#include "game/mail/commands/MailCommand.h"
#include "game/mail/store/MailSelection.h"

// The commands that save a mail set its `save` when they are sent, and take that back when the server refuses.

/// Base of the commands that save a mail or let it be deleted.
class MailMarkCommand : public MailCommand {
public:
    void send() override;

protected:
    MailMarkCommand(std::string_view name, const std::string& uid, bool saves);

    std::string m_uid;
    bool m_saves;
};

/// Keeps a mail from being deleted.
class MailSaveCommand : public MailMarkCommand {
public:
    MailSaveCommand(const std::string& uid, int type) : MailSaveCommand("mail.save", uid, type, true) {}

protected:
    MailSaveCommand(std::string_view name, const std::string& uid, int type, bool saves);
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_type;
};

/// Lets a saved mail be deleted again.
class MailCancelSaveCommand : public MailSaveCommand {
public:
    MailCancelSaveCommand(const std::string& uid, int type) : MailSaveCommand("mail.cancel.save", uid, type, false) {}
};

/// Keeps a conversation or a group from being deleted, or lets it be deleted again.
class MailDialogSaveCommand : public MailMarkCommand {
public:
    MailDialogSaveCommand(const MailInfo& mail, bool saves);
};

// Nothing in the game uses this class.
/// Asks to save a mail, and changes nothing in the game.
class MailBlockCommand : public MailCommand {
public:
    explicit MailBlockCommand(const std::string& uid) : MailCommand("mail.save", RefusalNotice::Dialog) { putParam("uid", uid); }
};

/// Deletes mails, whose uids are joined by ",", or one message or report.
class MailDeleteCommand : public MailCommand {
public:
    MailDeleteCommand(const std::string& uids, int num);
};

/// Empties the mailbox.
class MailDeleteAllCommand : public MailCommand {
public:
    MailDeleteAllCommand() : MailCommand("mail.delete.all", RefusalNotice::None) {}
};

/// Deletes a conversation or a group.
class MailDialogDeleteCommand : public MailCommand {
public:
    explicit MailDialogDeleteCommand(const MailThread& thread);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    MailThread m_thread;
};

/// A request about the mails and tabs that are marked; both lists are joined by ",". Its reply brings the mailbox anew.
class MailBatchCommand : public MailCommand {
protected:
    MailBatchCommand(std::string_view name, const std::string& uids, const std::string& types);

    MailSelection m_marked;  // when it was made: the player may go on marking
};

/// Deletes the marked mails that are not saved and hold no reward.
class MailBatchDelCommand : public MailBatchCommand {
public:
    MailBatchDelCommand(const std::string& uids, const std::string& types) : MailBatchCommand("mail.delete.batch", uids, types) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
