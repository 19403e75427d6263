#include "game/store/VipUtil.h"

#include "game/app/LocalController.h"

using namespace engine;

int VipUtil::getVipLevel(int64_t points) {
    auto* levels = groupFor("vip");
    for (int level = int(levels->size()); level > 0; --level) {
        auto* item = levels->as<Dictionary>(VipConstants::VIP_DATA_ID_OFFSET + level - 1);
        if (item && item->integer64("point") <= points) return level;
    }
    return 0;
}
