/*
 * Lets code written for any BuildingGround work on the dragon village, by passing its calls on to
 * dragonBuildings() and the shared state. The object keeps no data of its own.
 */
#include "game/legacy/dragons/DragonGround.h"

#include "game/models/State.h"

namespace {

class DragonGround : public BuildingGround {
    // The method is const but the map it hands out is the live one: DragonVillage::onUpdateInfo
    // corrects levels through it.
    std::map<int, FunBuildInfo>& buildings() const override { return state().dragonBuildings; }
    std::map<int, TileInfo>& tiles() const override { return dragonBuildings().tiles; }
    int workQueueType() const override { return QueueType::DragonBuilding; }
    int getMainCityLv() const override { return dragonBuildings().getMainCityLv(); }
    bool costCD(int key, int gold) const override { return dragonBuildings().costCD(key, "", gold); }
    int getOutPut(int key) const override { return dragonBuildings().getOutPut(key); }
    float getOutPutPerSecond(int key) const override { return dragonBuildings().getOutPutPerSecond(key); }
    bool isFullOutPut(int key) const override { return dragonBuildings().isFullOutPut(key); }
    void collect(int key) const override { dragonBuildings().startGetFunBuildProduct(key, 0); }
    bool isMoving() const override { return dragonBuildings().isMoving; }
    const std::vector<int>& getMovePositions() const override { return dragonBuildings().movePositions; }
    void SetMoveBuildPos(int place) const override { dragonBuildings().SetMoveBuildPos(place); }
};

}  // namespace

const BuildingGround& dragonGround() {
    // Built at the first call and kept to the end of the program, so callers may hold on to the
    // reference.
    static const DragonGround ground;
    return ground;
}
