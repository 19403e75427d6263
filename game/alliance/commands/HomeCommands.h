#pragma once

#include "game/chat/WordsCommand.h"
#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks for the lines of the alliance's history that are older than all that are known.
class AllianceEventCommand : public DialogCommand, public Query {
public:
    AllianceEventCommand();
};

/// The player has read the announcement.
class AllianceRead : public DialogCommand {
public:
    AllianceRead() : DialogCommand("al.announce") {}
};

/// Asks for the portrait that stands for an alliance, see `AllianceManager::startGetAllianceUrl`.
class GetAllianceUrlCommand : public CommandBase, public Query {
public:
    explicit GetAllianceUrlCommand(const std::string& allianceId) : CommandBase("al.get.url") { putParam("uuid", allianceId); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// The board on which anybody may leave a comment

/// Asks for a page of comments. The result's data is their list.
class GetAllianceCommentsCommand : public CommandBase, public Query {
public:
    GetAllianceCommentsCommand(const std::string& allianceId, int page, const std::string& language)
        : CommandBase("al.commentview") {
        putParam("allianceId", allianceId);
        putParam("page", page);
        putParam("lang", language);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class AllianceSendCommentCommand : public WordsCommand {
public:
    AllianceSendCommentCommand(const std::string& allianceId, const std::string& comment, const std::string& language);
};

/// Asks whether the player may write on an alliance's board: "enable".
class AllianceCommentCheck : public BannerCommand, public Query {
public:
    explicit AllianceCommentCheck(const std::string& allianceId) : BannerCommand("al.comment.check") {
        putParam("allianceId", allianceId);
    }
};

/// Keeps a player, or a whole alliance, from writing on the alliance's board.
class AllianceCommentShieldAdd : public BannerCommand {
public:
    AllianceCommentShieldAdd(const std::string& playerUid, const std::string& allianceId)
        : BannerCommand("al.comment.shield.add") {
        if (!playerUid.empty()) putParam("playerUid", playerUid);
        if (!allianceId.empty()) putParam("allianceId", allianceId);
    }
};

/// Asks for the "list" of those who may not write on the alliance's board.
class AllianceCommentShieldList : public CommandBase, public Query {
public:
    AllianceCommentShieldList() : CommandBase("al.comment.shield.list") {}
};

/// Takes an entry off the list of those who may not write on the alliance's board.
class AllianceCommentShieldRemove : public BannerCommand {
public:
    explicit AllianceCommentShieldRemove(const std::string& uuid) : BannerCommand("al.comment.shield.remove") {
        putParam("uuid", uuid);
    }
};
