/*
 * Works out the VIP level from the player's points and reads its benefits from the data table,
 * where `rowOf` and `getVipLevel` convert between level and row id. Other functions turn benefits
 * into texts and pictures, and the last one notices the end of the VIP state.
 */
#include "game/common/VipUtil.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/texts/items/Vip.h"

#include <fmt/format.h>

using namespace engine;
using VipConstants::VIP_DATA_ID_OFFSET;

namespace {

bool isActive() { return player().vipEndTime > gameTime(); }

std::string describe(std::string_view key, std::string_view what) {
    return rowFor("vip_NS")->text(fmt::format("{}_{}", key, what));
}

}  // namespace

// Level 1 is row 7000 and level 10 is row 7009.
std::string VipUtil::rowOf(int level) { return std::to_string(VIP_DATA_ID_OFFSET + level - 1); }

int VipUtil::getVipLevel(int64_t points) {
    int reached = 0;
    for (auto& [id, row] : *groupFor("vip")) {
        // The highest level reached wins, so the order of the rows doesn't matter; row 7002 stands
        // for level 3.
        if (CCCommonUtils::castDict(row)->integer64("point") <= points)
            reached = std::max(reached, intOf(id) - VIP_DATA_ID_OFFSET + 1);
    }
    return reached;
}

std::string VipUtil::getVipName(int level) {
    constexpr int keyBeforeFirst = 230;
    return level >= 1 && level <= topLevel ? textFor("X000" + std::to_string(keyBeforeFirst + level)) : std::string();
}

int VipUtil::getCurVipValueByKey(std::string_view key) {
    return isActive() ? getVipItemValueByKey(rowOf(getVipLevel(player().score)), key) : 0;
}

int VipUtil::getVipItemValueByKey(std::string_view id, std::string_view key) {
    return groupFor("vip")->dictionary(id)->integer(key);
}

std::string VipUtil::getRewards(std::string_view id, std::string_view key) { return rowFor(id)->text(key); }

std::string VipUtil::getPic(std::string_view key) { return describe(key, "icon") + ".png"; }

std::string VipUtil::getTypeName(std::string_view key) { return describe(key, "name"); }

std::string VipUtil::getTypeValStr(std::string_view key, int64_t value) {
    // Speedup is in minutes, the three amounts below are plain numbers, and other benefits are
    // percentages.
    if (key == "speedup") return std::to_string(value) + textFor(Text::minutesAfterNumber);
    bool isAmount = key == "troop" || key == "capacity" || key == "aggregation";
    return changeText(value) + (isAmount ? "" : "%");
}

bool VipUtil::showVIPActiveView() {
    constexpr auto endKey = "vip.active.key";
    double knownEnd = deviceStore().number(endKey);
    // The end must have been stored by a call during the VIP state. With 5000 stored, the first
    // call at 5001 returns true and stores 0, so the next returns false.
    bool hasEnded = !isActive() && knownEnd > 0 && knownEnd < gameTime();
    if (isActive() || hasEnded) remember(endKey, hasEnded ? 0.0 : double(player().vipEndTime));
    return hasEnded;
}
