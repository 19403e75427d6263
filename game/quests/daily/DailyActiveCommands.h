#pragma once

#include "game/net/CommandBase.h"

/// Asks for the day's tasks and chests.
class DailyAcitveInitCmd : public CommandBase {
public:
    DailyAcitveInitCmd() : CommandBase("daily.quest.ls") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Opens the day's next chest.
class DailyActiveRewardCmd : public CommandBase {
public:
    DailyActiveRewardCmd() : CommandBase("daily.quest.reward") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Claims the reward for a first look at the day's tasks.
class DailyActiveFirstCmd : public CommandBase {
public:
    DailyActiveFirstCmd() : CommandBase("questReward.first") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
