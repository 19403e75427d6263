#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName scoreEventCame{"msg_init_activity_event"};       // the present one is known
constexpr NewsName scoreEventChanged{"msg_update_activity_event"};  // the server tells of points
constexpr NewsName offerHeadTapped{"msg.touch.cell.head"};          // the offer's row
constexpr NewsName offerBodyTapped{"msg.touch.cell.body"};          // the offer's row
constexpr NewsName exchangeConfirmed{"msg.start.exc.process"};      // the offer's row
constexpr NewsName exchanged{"msg.act6.exc.success"};               // the offer
constexpr NewsName exchangeRefused{"msg.act6.exc.fail"};            // the offer
constexpr NewsName exchangeShown{"msg.end.exc.process"};            // the offer's row
constexpr NewsName offersCame{"msg.get.act6.data.success"};         // what can be exchanged
constexpr NewsName offersRefused{"msg.get.act6.data.fail"};         // there is no list
constexpr NewsName offersRenewed{"msg.act6.refresh.success"};       // the event's id
constexpr NewsName renewalRefused{"msg.act6.refresh.fail"};         // the event's id
constexpr NewsName renewalShown{"msg.end.refresh.process"};         // the new offers have rolled in
constexpr NewsName wheelTurned{"LOTTERYACTVIEWCMD"};                // the server's outcome
constexpr NewsName cardTurned{"LOTTERYACTVIEWCMD2"};                // the server's outcome
constexpr NewsName firstDrawMade{"DAILYQEUST_REWARD"};              // the tavern's sign changes
constexpr NewsName portDataCame{"port.data.init"};                  // whether online time or calendar
constexpr NewsName onlineTimeChanged{"port.time.exchange"};         // what it can be exchanged for
constexpr NewsName signInClaimed{"port.loginRd.end"};               // the day of the calendar
constexpr NewsName vipSignInClaimed{"port.vip.loginRd.end"};        // the day of the calendar
constexpr NewsName newcomerRewardClaimed{"msg.new.player.rd"};      // a day of the first week
constexpr NewsName cargoClaimed{"msg.new.time.rwd.end"};            // the server's reply
constexpr NewsName rewardDescribed{"msg.hide.rwddes.node"};         // other descriptions close
constexpr NewsName friendHelped{"msg_facebook_help_change"};        // one of the mine's helpers
constexpr NewsName kingdomFightLeft{"leave_ckf_server"};            // the player is home again
constexpr NewsName trialStarted{"msg.trial.start.suc"};             // the board is laid
constexpr NewsName trialChanged{"msg.trial.refresh"};               // attempts or helpers
constexpr NewsName trialHelpBought{"msg.trial.buy.suc"};            // the fight goes on
constexpr NewsName trialBlowStruck{"msg.get.atk.data"};             // the damage done
constexpr NewsName trialEnded{"msg.trial.finish.suc"};              // with its reward
constexpr NewsName trialRewardClaimed{"msg.trial.rwd.suc"};         // the next field is laid

// Nobody posts these.
constexpr NewsName scoreEventReplaced{"msg_activity_event_change"};  // another one runs

// Nobody hears these.
constexpr NewsName eventsCounted{"activityNumChange"};               // one has begun or ended
constexpr NewsName eventScoreChanged{"activityScoreChange"};         // the player's points
constexpr NewsName chipsBought{"BUYCHIPBACK"};                       // the server's reply
constexpr NewsName christmasDataCame{"christmas.data.init"};         // which of them
constexpr NewsName christmasSignInClaimed{"christmas.loginRd.end"};  // the day
constexpr NewsName snowmanGrew{"christmas.snow.end"};                // from the player's snow
constexpr NewsName socksExchanged{"christmas.scoks.exchange"};       // levels and gifts have changed

}  // namespace News
