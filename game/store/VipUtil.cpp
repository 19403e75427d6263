/*
 * Looks up VIP levels, names and values in the data tables. Level n is the item VIP_DATA_ID_OFFSET
 * + n - 1, so level 3 is 7002.
 */
#include "game/store/VipUtil.h"

#include "game/base/LocalController.h"
#include "game/models/GlobalData.h"

using namespace engine;

int VipUtil::getVipLevel(int64_t points) {
    auto* levels = groupFor("vip");
    // Goes from the top down, so the first match is the highest level reached. Missing items are
    // skipped.
    for (int level = int(levels->size()); level > 0; --level) {
        auto* item = levels->as<Dictionary>(VipConstants::VIP_DATA_ID_OFFSET + level - 1);
        if (item && item->integer64("point") <= points) return level;
    }
    return 0;
}

std::string VipUtil::getVipName(int level) {
    constexpr int keyBeforeFirst = 230;
    // Level 1 gives the key "X000231", level 10 "X000240"; other levels have an empty name.
    return level >= 1 && level <= 10 ? textFor("X000" + std::to_string(keyBeforeFirst + level)) : std::string();
}

int VipUtil::getCurVipValueByKey(std::string_view key) {
    auto& player = GlobalData::shared()->playerInfo;
    // VIP time that has run out counts as 0, whatever the level.
    if (player.vipEndTime <= GlobalData::shared()->getWorldTime()) return 0;
    return itemFor(VipConstants::VIP_DATA_ID_OFFSET + player.vipLevel - 1)->integer(key);
}
