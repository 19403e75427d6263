#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Claims a finished quest.
class QuestRewardCommand : public DialogCommand {
public:
    explicit QuestRewardCommand(const std::string& id);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Opens the chest that claimed quests have filled.
class QuestStageRDCommand : public BannerCommand {
public:
    QuestStageRDCommand() : BannerCommand("quest.stage.rd") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks what a list of rewards holds.
class GetRdCommand : public BannerCommand, public Query {
public:
    explicit GetRdCommand(int rewardId) : BannerCommand("get.rd.info") { putParam("rewardId", rewardId); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Says that the player has gone to rate the game, or to like its page.
class FSTaskCommand : public CommandBase {
public:
    enum Praise : int { Rating = 1, Like = 2 };

    explicit FSTaskCommand(Praise praise) : CommandBase("praise.receive") { putParam("platforom", int(praise)); }
};

// Nothing in the game uses this class.
/// Hands a quest in.
class QuestSubmitCommand : public CommandBase {
public:
    explicit QuestSubmitCommand(const std::string& id) : CommandBase("task.submit") { putParam("taskId", id); }
};

// Nothing in the game uses this class.
/// Asks what the goals of building and research bring.
class QuestRewardInfoGetCommand : public CommandBase, public Query {
public:
    QuestRewardInfoGetCommand() : CommandBase("task.reward.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
