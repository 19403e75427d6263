#include "host/server/player/Vip.h"

#include "game/base/LocalController.h"
#include "game/store/vip/VipUtil.h"
#include "host/server/PracticeServer.h"

const engine::Dictionary& vipLevelOf(PracticeServer& server) {
    return *itemFor(VipConstants::VIP_DATA_ID_OFFSET + server.player()->dictionary("vip")->integer("vipLevel") - 1);
}

const engine::Dictionary& vipPrivilegesOf(PracticeServer& server) {
    bool isVip = server.player()->dictionary("vip")->integer64("vipEndTime") > ServerTime::now();
    return isVip ? vipLevelOf(server) : *engine::Dictionary::create();
}
