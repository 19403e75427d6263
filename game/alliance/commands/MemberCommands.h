#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

// Who is a member

/// Asks for the "list" of any alliance's members, and its "rankName"s.
class GetAllianceMembersCommand : public DialogCommand, public Query {
public:
    explicit GetAllianceMembersCommand(const std::string& allianceId) : DialogCommand("al.rank") {
        putParam("allianceId", allianceId);
    }
};

/// Fills `AllianceManager::memberList`.
class GetAllianceRankCommand : public CommandBase, public Query {
public:
    explicit GetAllianceRankCommand(const std::string& allianceId) : CommandBase("al.rank") {
        putParam("allianceId", allianceId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// The result's data is the list of members.
class ChangeAllianceRankCommand : public CommandBase {
public:
    ChangeAllianceRankCommand() : CommandBase("al.rank") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Tells the chat in which alliance the sender of a message is.
class ChatIsInAllanceCommand : public CommandBase, public Query {
public:
    explicit ChatIsInAllanceCommand(const std::string& uid) : CommandBase("al.check") { putParam("uid", uid); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Who may become one

/// Fills `AllianceManager::applyPlayerList`.
class AllianceApplylistCommand : public DialogCommand, public Query {
public:
    explicit AllianceApplylistCommand(int page) : DialogCommand("al.applylist") { putParam("page", page); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// The answer to an applicant, perhaps given in his mail.
class ApplicationAnswerCommand : public DialogCommand {
protected:
    ApplicationAnswerCommand(std::string_view name, const std::string& playerId, const std::string& mailId);
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_playerId;
};

class AcceptAllianceApplyCommand : public ApplicationAnswerCommand {
public:
    explicit AcceptAllianceApplyCommand(const std::string& playerId, const std::string& mailId = {})
        : ApplicationAnswerCommand("al.acceptapply", playerId, mailId) {}
};

class RefuseAllianceApplyCommand : public ApplicationAnswerCommand {
public:
    explicit RefuseAllianceApplyCommand(const std::string& playerId, const std::string& mailId = {})
        : ApplicationAnswerCommand("al.refuseapply", playerId, mailId) {}
};

/// Invites a player into the alliance.
class InvitesAllianceCommand : public DialogCommand {
public:
    explicit InvitesAllianceCommand(const std::string& playerId) : DialogCommand("al.invite") { putParam("playerId", playerId); }
};

// Nothing in the game uses this class.
/// Takes an invitation back.
class CancelInviteAllianceCommand : public CommandBase {
public:
    explicit CancelInviteAllianceCommand(const std::string& playerId) : CommandBase("al.cancelinvite"), m_playerId(playerId) {
        putParam("playerId", playerId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_playerId;
};

// What officers do with members

/// Removes a member.
class AllianceKickMemberCommand : public DialogCommand {
public:
    explicit AllianceKickMemberCommand(const std::string& playerId) : DialogCommand("al.kick") { putParam("playerId", playerId); }
};

/// Gives a member another rank.
class SetAllianceRankCommand : public DialogCommand {
public:
    SetAllianceRankCommand(const std::string& playerId, int rank)
        : DialogCommand("al.setrank"), m_playerId(playerId), m_rank(rank) {
        putParam("playerId", playerId);
        putParam("rank", rank);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_playerId;
    int m_rank;
};

// Nothing in the game uses this class.
/// Gives a member another rank, by parameters that its sender puts, and posts no news.
class ChangeRankCommand : public CommandBase {
public:
    ChangeRankCommand() : CommandBase("al.setrank") {}
};

/// The leader hands the lead over.
class AllianceLeaderTransCommand : public DialogCommand {
public:
    explicit AllianceLeaderTransCommand(const std::string& playerId) : DialogCommand("al.leader.trans") {
        putParam("playerId", playerId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes the lead from a leader who has long been away. The reply has "alliance" and "gold".
class AllianceLeaderReplaceCommand : public DialogCommand {
public:
    AllianceLeaderReplaceCommand() : DialogCommand("al.leader.replace") {}
};
