#pragma once

#include "game/events/PortActController.h"
#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Collects the cargo that has come to the port.
class TimeRwdCommand : public BannerCommand {
public:
    TimeRwdCommand() : BannerCommand("cargo.reward") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Asks what the time spent in the game can be exchanged for.
class TimeExchangeInitCommand : public BannerCommand, public Query {
public:
    explicit TimeExchangeInitCommand(PortActController::ExchangeAsker asker) : BannerCommand("online.info"), m_asker(asker) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    PortActController::ExchangeAsker m_asker;
};

/// Claims the reward for so many minutes in the game, and says how many seconds the game has counted.
class TimeExchangeCommand : public BannerCommand {
public:
    TimeExchangeCommand(int minutes, int secondsOnline);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Asks for the calendar of signing in.
class DailyRewardInitCommand : public BannerCommand, public Query {
public:
    DailyRewardInitCommand() : BannerCommand("signIn.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Signs in for the day, or for its VIP reward. The numbers count friends: those invited with it, and of those the player saw
/// the ones who don't play yet and the ones who do.
class DailyRewardCheckInCommand : public BannerCommand {
public:
    DailyRewardCheckInCommand(bool vip, int num, int newNum, int oldNum);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Signs in on one of a new player's seven days.
class NewPlayerRewardCommand : public BannerCommand {
public:
    explicit NewPlayerRewardCommand(const std::string& guideStep = {});

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
