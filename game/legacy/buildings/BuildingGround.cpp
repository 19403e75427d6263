/*
 * Answers what the scenes ask about the ground under their buildings. `CityGround` passes each
 * question on to the old city's state, and the lookups of `BuildingGround` go through its virtual
 * maps, so they would serve another ground unchanged. The functions after them work from a type or
 * an item and need no ground.
 */
#include "game/legacy/buildings/BuildingGround.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Queues.h"
#include "game/models/city/NeededLevel.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"

namespace {

class CityGround : public BuildingGround {
    std::map<int, FunBuildInfo>& buildings() const override { return state().imperialInfo; }
    std::map<int, TileInfo>& tiles() const override { return city().tiles; }
    int workQueueType() const override { return QueueType::Building; }
    int getMainCityLv() const override { return city().getMainCityLv(); }
    bool costCD(int key, int gold) const override { return city().costCD(key, "", gold, 0); }
    int getOutPut(int key) const override { return city().getOutPut(key); }
    float getOutPutPerSecond(int key) const override { return city().getOutPutPerSecond(key); }
    bool isFullOutPut(int key) const override { return city().isFullOutPut(key); }
    void collect(int key) const override { city().startGetFunBuildProduct(key); }
    bool isMoving() const override { return city().isMoving(); }
    const std::vector<int>& getMovePositions() const override { return city().getMovePositions(); }
    void SetMoveBuildPos(int place) const override { city().SetMoveBuildPos(place); }
};

}  // namespace

// Made at the first call and kept until the program ends, so nodes and bubbles can hold the
// reference. It has no fields of its own, so one object is enough.
const BuildingGround& BuildingGround::ofCity() {
    static const CityGround ground;
    return ground;
}

FunBuildInfo* BuildingGround::find(int key) const { return findIn(buildings(), key); }

// A found record lies in the ground's own map, so the reference is good only as long as that
// entry. The empty record is static because a reference to it leaves the function.
const FunBuildInfo& BuildingGround::building(int key) const {
    if (auto* found = find(key)) return *found;
    static FunBuildInfo none;
    none.state = BuildingState::Idle;
    return none;
}

bool BuildingGround::isOpenGround(int place) const {
    auto* tile = findIn(tiles(), place);
    return !tile || (tile->state != TileState::Locked && tile->hide != 1);
}

// Looks only at rows for exactly this main level: with "5,a;b|6,c" and level 6, a and b are passed
// over and c is compared. A needed level of 3 is met by 3 and missed by 2 or 0.
int typeBehind(int itemId, int mainLevel, const std::function<int(int type)>& levelOf) {
    for (auto& [ofLevel, types] : rowsIn<int, std::string>(rowFor(itemId)->text("guard"), "|,")) {
        if (ofLevel != mainLevel) continue;
        for (int packed : numbersIn<int>(types, ";")) {
            auto needed = NeededLevel::ofBuilding(packed);
            int level = levelOf(needed.id);
            if (level >= 0 && level < needed.level) return needed.id;
        }
    }
    return 0;
}

int BuildingKind::resourceOf(int type) {
    switch (type) {
        case BuildingType::Wood: return Resource::Wood;
        case BuildingType::Stone: return Resource::Stone;
        case BuildingType::Iron: return Resource::Iron;
        case BuildingType::Food: return Resource::Food;
        default: return -1;
    }
}

bool BuildingKind::isLow(int type) {
    return isProducer(type) || type == BuildingType::Barracks || type == BuildingType::Hospital;
}

// Types without a queue give no positive queue type and end here with null, before the search.
QueueInfo* BuildingKind::finishedQueueOf(int type) {
    int queueType = CCCommonUtils::getQueueTypeByBuildType(type);
    return queueType > 0 ? queues().findDone(queueType) : nullptr;
}
