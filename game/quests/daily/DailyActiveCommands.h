#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks for the day's tasks and chests.
class DailyAcitveInitCmd : public DialogCommand, public Query {
public:
    DailyAcitveInitCmd() : DialogCommand("daily.quest.ls") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Opens the day's next chest.
class DailyActiveRewardCmd : public DialogCommand {
public:
    DailyActiveRewardCmd() : DialogCommand("daily.quest.reward") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

// Nothing in the game uses this class.
/// Claims the reward for a first look at the day's tasks.
class DailyActiveFirstCmd : public DialogCommand {
public:
    DailyActiveFirstCmd() : DialogCommand("questReward.first") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
