/*
 * Carries the port's requests to the server and hands each reply to the port's controller, which
 * holds all the state. Commands keep only what the reply needs: the asker in a member, or the VIP
 * flag in their own parameters.
 */
#include "game/events/PortCommands.h"

#include "game/events/PortActController.h"

using namespace engine;

// The same call serves a refusal, for `endTimeRwd` grants the reward only when the reply has no
// error code.
void TimeRwdCommand::handleSuccess(Dictionary* params) { port().endTimeRwd(params); }

/// A refusal, too, may tell when the next cargo comes.
void TimeRwdCommand::handleRefusal(Dictionary* params) { port().endTimeRwd(params); }

void TimeExchangeInitCommand::handleSuccess(Dictionary* params) { port().endGetExchangeData(params, m_asker); }

TimeExchangeCommand::TimeExchangeCommand(int minutes, int secondsOnline) : BannerCommand("online.reward") {
    putParam("online", minutes);
    putParam("time", secondsOnline);
}

void TimeExchangeCommand::handleSuccess(Dictionary* params) { port().endExchange(params); }

// The reply may correct the online count, but nothing is granted.
void TimeExchangeCommand::handleRefusal(Dictionary* params) { port().correctOnlineTime(params); }

void DailyRewardInitCommand::handleSuccess(Dictionary* params) { port().endGetDailyRwdData(params); }

DailyRewardCheckInCommand::DailyRewardCheckInCommand(bool vip, int num, int newNum, int oldNum) : BannerCommand("signIn.reward") {
    putParam("vip", int(vip));
    putParam("num", num);
    putParam("newNum", newNum);
    putParam("oldNum", oldNum);
}

void DailyRewardCheckInCommand::handleSuccess(Dictionary* params) { port().endGetCheckInRwd(params, getData()->flag("vip")); }

// Posts the usual end of signing in without marking the day as claimed.
void DailyRewardCheckInCommand::handleFailure() { port().postCheckInEnd(getData()->flag("vip")); }

NewPlayerRewardCommand::NewPlayerRewardCommand(const std::string& guideStep) : BannerCommand("fresh.signIn") {
    if (!guideStep.empty()) putParam("guideStep", guideStep);
}

void NewPlayerRewardCommand::handleSuccess(Dictionary* params) { port().endGetNewPlayerRD(params); }
