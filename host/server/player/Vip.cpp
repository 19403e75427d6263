/*
 * Looks up the data row of the player's VIP level, either regardless of time or only while his VIP
 * state lasts.
 */
#include "host/server/player/Vip.h"

#include "game/base/LocalController.h"
#include "game/common/VipUtil.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

const engine::Dictionary& vipLevelOf(PracticeServer& server) {
    // Levels count from 1: level 1 is the row at the offset itself, level 3 the row two after it.
    return *rowFor(VipConstants::VIP_DATA_ID_OFFSET + vipOf(server).integer("vipLevel") - 1);
}

const engine::Dictionary& vipPrivilegesOf(PracticeServer& server) {
    bool isVip = vipOf(server).integer64("vipEndTime") > ServerTime::now();
    return isVip ? vipLevelOf(server) : *engine::Dictionary::create();
}
