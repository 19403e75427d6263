/*
 * Builds up a city building from two sources. The table row gives its type, texts and first costs
 * and resets its running values; the server's record then lays level, place, timers and the next
 * costs over them. The row therefore has to be read first, or it would wipe what the server said.
 * Both go through readCosts, so the price fields hold whichever was read last. Requirements stay
 * as text and are split only when asked for, then checked against the city or the dragon
 * buildings.
 */
#include "game/models/city/BuildingInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/common/texts/LevelTexts.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/Fields.h"

using namespace engine;

namespace {

/// What each level adds, from the totals "10;25;40".
std::map<int, int64_t> gainsByLevel(const std::string& totals) {
    std::map<int, int64_t> gains;
    int64_t previous = 0;
    for (auto total : numbersIn<int64_t>(totals, ";")) {
        // Levels count from 1, as the size is taken before the new entry exists: "10;25;40" gives
        // 10, 15 and 15. A total below the one before counts as 0, yet the next gain is measured
        // from it: "10;8;12" gives 10, 0 and 4.
        gains[int(gains.size()) + 1] = std::max<int64_t>(total - previous, 0);
        previous = total;
    }
    return gains;
}

/// A list such as "200370;2|200032;1".
std::vector<BuildingNeed> needsIn(const std::string& list) {
    std::vector<BuildingNeed> needs;
    // An entry that names no level gets 0.
    for (auto& [type, level] : rowsIn<int, std::optional<int>>(list, "|;", rows::OrMore))
        needs.push_back({type, level.value_or(0)});
    return needs;
}

// The second test admits bare types only, not a key with a position added.
bool isDragonBuilding(int type) { return DragonBuilding::isOne(type) && type % 1000 == 0; }

}  // namespace

FunBuildInfo::FunBuildInfo(const Dictionary* item) { SetInfoFromXml(item); }

FunBuildInfo::FunBuildInfo(const FunBuildInfo* other) : FunBuildInfo(*other) {
    // Assigning through the base class clears all village fields at once, so a field added to
    // VillageState is left behind too.
    static_cast<VillageState&>(*this) = {};
    icon.clear();
    artifactStart = 0;
}

/// Reads what the table tells of a building's first level, and the server of its next one.
void FunBuildInfo::readCosts(const Dictionary* data) {
    readAll(data, {{"exp", exp},
                   {"putId", putId},
                   {"resource", resource},
                   {"silver", silver},
                   {"wood", wood},
                   {"time", time},
                   {"stone", stone},
                   {"food", food},
                   {"iron", iron},
                   {"building", building},
                   {"item", item}});
}

void FunBuildInfo::SetInfoFromXml(const Dictionary* item) {
    readCosts(item);
    // The row's "id" fills both `itemId` and `type`; SetInfoFromServer changes neither.
    readAll(item, {{"id", itemId},
                   {"id", type},
                   {"name", name},
                   {"num", num},
                   {"description", description},
                   {"destip", destip},
                   {"tip", tip},
                   {"information", information},
                   {"icon", icon},
                   {"pic", pic},
                   {"open", open},
                   {"open_arms", openArms}});
    // A row without "power" keeps the gains already known.
    if (auto totals = item->text("power"); !totals.empty()) powerByLevel = gainsByLevel(totals);
    picOrder = CCCommonUtils::splitString(item->text("pic_order"), ";");

    // An object may be filled again, so values of its earlier use are cleared. `pos`, `uuid` and
    // `state` are not touched.
    level = pendingUpdate = starNum = para1 = para2 = para3 = goodsId = 0;
    starRate = para4 = para5 = 0;
    workEndTime = refreshTime = effectTime = lastOutfireTime = startOccupyTime = stopProductTime = 0;
    destroyTime = lastExp = alreadyOwnRes = 0;
    nextLevelParas.clear();
    isTimeBarPending = false;
}

void FunBuildInfo::SetInfoFromServer(const Dictionary* data) {
    readCosts(data);
    // `pos` has to be read here, before isVillage() tests it below: "updateTime" goes to
    // `artifactStart` for positions 20 to 29 and to `workEndTime` for others.
    readAll(data, {{"level", small(level)},
                   {"uuid", uuid},
                   {"pos", small(pos)},
                   {"destroy_time", destroyTime},
                   {"opType", opType},
                   {"goodsId", goodsId},
                   {"effectTime", gameClock(effectTime)},
                   {"refreshTime", gameClock(refreshTime)},
                   {"starNum", starNum},
                   {"starRate", starRate},
                   {"para1", para1},
                   {"para2", para2},
                   {"para3", para3},
                   {"para4", para4},
                   {"para5", para5},
                   {"nextLevelParas", nextLevelParas}});
    // A village is told since when its artifact has worked: only its queue knows when its own work ends.
    readAll(data, {{"updateTime", gameClock(isVillage() ? artifactStart : workEndTime)}});
    readNumbered(data, "para", paras);
}

bool FunBuildInfo::isProducer() const {
    return type == BuildingType::Wood || type == BuildingType::Stone || type == BuildingType::Iron || type == BuildingType::Food;
}

// The result has level 0, no `uuid` and the state Unset, and its `itemId` is still the row's id,
// not keyOf(type, pos).
FunBuildInfo FunBuildInfo::planned(int type, int pos) {
    FunBuildInfo building(rowFor(type));
    building.pos = pos;
    return building;
}

// A building that needs nothing is unlocked. This building's own type, not that of the needed one,
// decides where to look.
bool FunBuildInfo::isUnLock() const {
    return std::ranges::all_of(neededBuildings(), [&](auto& needed) {
        return isDragonBuilding(type) ? dragonBuildings().isExistHereOrInCity(needed.id, needed.amount)
                                      : city().isExistBuildByTypeLv(needed.id, needed.amount);
    });
}

std::vector<BuildingNeed> FunBuildInfo::neededItems() const { return needsIn(item); }
std::vector<BuildingNeed> FunBuildInfo::neededBuildings() const { return needsIn(building); }

int FunBuildInfo::secondsOfWork() const {
    // The bonus divides the time instead of being subtracted: 600 seconds at 50 percent take 400.
    // Fractions of a second are dropped.
    return int(double(time) / (1 + double(CCCommonUtils::getEffectValueByNum(Effect::BuildingSpeed)) / 100));
}

// For level 3, "2,a;x|3,b;y;z" skips the first entry at its header, accepts the second, and
// returns the text of "z", since each line replaces the one before. A level that is not listed
// gives an empty string.
std::string FunBuildInfo::getInfomationByLv(int level) const {
    std::string result;
    bool matched = false;
    for (auto& entry : CCCommonUtils::splitString(information, "|")) {
        bool isFirst = true;
        for (auto& piece : CCCommonUtils::splitString(entry, ";")) {
            auto parts = CCCommonUtils::splitString(piece, ",");
            // The exchange must stand before the size test: it then runs for every piece, so only
            // the first piece of an entry can be a header.
            bool isHeader = std::exchange(isFirst, false) && parts.size() == 2;  // "3,…" begins what level 3 says
            // `matched` outlives the entry, so a later entry without a header is still read once
            // the level was found.
            if (isHeader ? integerOf(parts[0]) != level : !matched) break;
            if (!isHeader) result = textOfLevelLine(piece);
            matched = true;
        }
    }
    return result;
}
