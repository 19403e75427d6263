#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

// Into an alliance and out of it

/// Joins an open alliance at once, and applies to any other.
class ApplyAllianceCommand : public DialogCommand {
public:
    explicit ApplyAllianceCommand(const std::string& allianceId) : DialogCommand("al.apply"), m_allianceId(allianceId) {
        putParam("allianceId", allianceId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    std::string m_allianceId;
};

/// Adds some words to an application.
class AllianceApplyInfoSendCommand : public BannerCommand {
public:
    AllianceApplyInfoSendCommand(const std::string& allianceId, const std::string& message) : BannerCommand("al.apply.message") {
        putParam("allianceId", allianceId);
        putParam("message", message);
    }
};

// Nothing in the game uses this class.
/// Asks for the words that go with applications.
class AllianceApplyInfoGetCommand : public BannerCommand, public Query {
public:
    AllianceApplyInfoGetCommand() : BannerCommand("al.apply.message.get") {}
};

/// Takes an application back.
class CancelAllianceApplyCommand : public DialogCommand {
public:
    explicit CancelAllianceApplyCommand(const std::string& allianceId) : DialogCommand("al.cancelapply") {
        putParam("allianceId", allianceId);
    }
};

// Nothing in the game uses this class.
/// Asks to be let in; the membership itself comes as a push.
class JoinAllianceCommand : public DialogCommand {
public:
    explicit JoinAllianceCommand(const std::string& allianceId) : DialogCommand("al.join") { putParam("allianceId", allianceId); }

protected:
    void handleRefusal(engine::Dictionary* params) override;
};

/// Joins the alliance that a mail invites to.
class AllianceAcceptInviteCommand : public BannerCommand {
public:
    explicit AllianceAcceptInviteCommand(const std::string& mailId) : BannerCommand("al.acceptinvite") {
        putParam("mailId", mailId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Declines the invitation of a mail.
class RefuseInviteCommand : public BannerCommand {
public:
    explicit RefuseInviteCommand(const std::string& mailId) : BannerCommand("al.refuseinvite") { putParam("mailId", mailId); }
};

// Nothing in the game uses this class.
/// Fills `AllianceManager::applyAllianceList`.
class UserApplyListCommand : public CommandBase, public Query {
public:
    explicit UserApplyListCommand(int page) : CommandBase("al.userapplylist") { putParam("page", page); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Fills `AllianceManager::inviteAllianceList`.
class UserInviteListCommand : public CommandBase, public Query {
public:
    explicit UserInviteListCommand(int page) : CommandBase("al.userinvitelist") { putParam("page", page); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Founds an alliance, which the player then leads. The result's data is its record.
class CreateAllianceCommand : public DialogCommand {
public:
    CreateAllianceCommand(const std::string& name, const std::string& abbr, const std::string& icon, const std::string& intro,
                          const std::string& language)
        : DialogCommand("al.create") {
        putParam("name", name);
        putParam("abbr", abbr);
        putParam("icon", icon);
        putParam("intro", intro);
        putParam("language", language);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Leaves the alliance, with a farewell in its chat.
class LeaveAllianceCommand : public DialogCommand {
public:
    LeaveAllianceCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// The leader dissolves the alliance.
class DismissAllianceCommand : public DialogCommand {
public:
    DismissAllianceCommand() : DialogCommand("al.dismiss") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
