#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName wishGranted{"user.pray"};                      // what the pool gives
constexpr NewsName wishesCame{"user.pray.info"};                  // how often one may wish
constexpr NewsName skillTapped{"on_skill_click"};                 // the skill's id
constexpr NewsName contactFlagChosen{"changeFlagIcon"};           // the country's code
constexpr NewsName troopTipsWanted{"troops.tip.msg"};             // where they point
constexpr NewsName giftRequestAccepted{"FB_accetp_app_request"};  // the server's reply

// Java posts these, by their texts.
constexpr NewsName inviteLinkCame{"branch"};  // the address

// Nobody hears these.
constexpr NewsName allianceGiftsChanged{"msg_update_alliance_gift_data"};  // one more, or claimed

}  // namespace News
