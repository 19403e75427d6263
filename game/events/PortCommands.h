#pragma once

#include "game/net/CommandBase.h"

/// Collects the cargo that has come to the port.
class TimeRwdCommand : public CommandBase {
public:
    TimeRwdCommand() : CommandBase("cargo.reward") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Asks what the time spent in the game can be exchanged for.
class TimeExchangeInitCommand : public CommandBase {
public:
    explicit TimeExchangeInitCommand(int kind) : CommandBase("online.info"), m_kind(kind) {
        setRefusalNotice(RefusalNotice::Banner);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_kind;
};

/// Exchanges so many minutes of the seconds spent in the game.
class TimeExchangeCommand : public CommandBase {
public:
    TimeExchangeCommand(int minutes, int secondsOnline);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Asks for the calendar of signing in.
class DailyRewardInitCommand : public CommandBase {
public:
    DailyRewardInitCommand() : CommandBase("signIn.info") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Signs in for the day, or for its VIP reward.
class DailyRewardCheckInCommand : public CommandBase {
public:
    DailyRewardCheckInCommand(bool vip, int num, int newNum, int oldNum);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Signs in on one of a new player's seven days.
class NewPlayerRewardCommand : public CommandBase {
public:
    explicit NewPlayerRewardCommand(const std::string& guideStep = {});

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
