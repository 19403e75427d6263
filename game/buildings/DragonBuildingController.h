#pragma once

#include "game/buildings/FunBuildController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"

class QueueInfo;

/// Keeper of the buildings in the dragon village, `GlobalData::dragonBuildings`. They have the keys and states of the city's; its
/// tick ends their work and tells the scene what becomes of them.
class DragonBuildingController : public engine::Object {
public:
    static DragonBuildingController* getInstance();
    DragonBuildingController();

    // Which buildings there are
    int getBuildKey(int64_t type, int64_t pos) const { return FunBuildController::getBuildKey(type, pos); }
    /// The building of a key, which has to exist.
    FunBuildInfo& getFunbuildById(int key);
    /// The level of a castle in the dragon village; 1 when there is none.
    int getMainCityLv() const;
    int getBuildNumByType(int type) const;
    /// The key of the highest building of a type; 0 when there is none.
    int getMaxLvBuildByType(int type) const;
    /// Whether a building of a type has at least a level and can be used.
    bool isExistBuildByTypeLv(int type, int level) const;
    /// The same for what a building of the dragons needs: that may also stand in the city.
    bool isExistHereOrInCity(int type, int level) const;

    // What may be built. The nest limits the farms, and all lairs together.
    std::string getBuildByPos(int pos) const;
    /// Sorts the types: first what can be built, then what has reached its limit, then what is locked.
    std::string orderBuild(std::string_view types) const;
    /// How many buildings of a type may stand; 0 for no limit.
    int getLimitNum(int type) const;
    void updateLimitNum();
    int getCurTotalNum(int type) const;
    bool bReachLimit(int type) const;

    // What the player asks for; each returns whether the request was sent.
    /// Orders a new building.
    bool startOpenFunBuild(int type, int pos, int64_t gold, GoldMode mode);
    /// Orders an upgrade.
    bool startUpFunBuild(int key, int64_t gold, GoldMode mode);
    bool startDestroyBuild(int key);
    /// Ends the work on a building for gold, or speeds it up with items.
    bool costCD(int key, std::string_view itemId, int64_t gold, int count = 1);
    /// Collects from a building. Kind 0 is the dragons' food, 1 their gold.
    bool startGetFunBuildProduct(int key, int kind);

    // What is yielded: the buildings have stores, but nothing comes into them.
    int getOutPut(int) const { return 0; }
    float getOutPutPerSecond(int) const { return 0; }
    int getMaxOutPut(int key) const;
    bool isFullOutPut(int key) const { return getOutPut(key) >= getMaxOutPut(key); }

    // What the server says
    void retDataFromServer(const engine::Dictionary* data);
    /// Keeps what a building will be when its work is done.
    void pushBuildQueue(const engine::Dictionary* building);
    /// Marks a building whose work has been called off.
    void cancelBuildState(int key);
    /// Begins to build now that the server has agreed, or finishes at once if gold has paid for that.
    void endOpenFunBuild(const engine::Dictionary* params, GoldMode mode) {
        settle(params, mode, BuildingState::ConstructionDone, "build");
    }
    /// Begins the upgrade now that the server has agreed, or finishes it at once if gold has paid for that.
    void endUpFunBuild(const engine::Dictionary* params, GoldMode mode) {
        settle(params, mode, BuildingState::UpgradeDone, "up");
    }
    /// Begins to tear a building down, once the server has agreed.
    void endDestroyBuild(const engine::Dictionary* params, const std::string& uuid);
    void endGetFunBuildProduct(const engine::Dictionary* params);

    // Moving buildings: the places that the player has chosen
    void SetMoveBuildPos(int pos);
    bool isMoving = false;
    std::vector<int> movePositions;

    // Nothing in the game calls these.
    /// The key of the highest building of a type whose yield can be raised now; 0 for none.
    int getCanBoostBuild(int type) const;
    /// The key of the building at a place; 0 for an empty place.
    int getBuildIdByPos(int pos) const;

    std::map<int, TileInfo> tiles;  // by place
    CityCamera camera;
    bool wasVisited = false;

private:
    /// Ends work that is done, each second.
    void updatePreSed(float);
    void advance(FunBuildInfo& building);
    /// False when the building is to go, and the others wait until it has.
    bool postOutcome(FunBuildInfo& building);
    void completeUpOrCreate(FunBuildInfo& building);
    void endQueue(int key, bool tellsServer);

    /// Sends an order for a building, whose state is `stateOnFailure` if the order fails. `queue` is null where gold ends the
    /// work at once.
    void send(CommandBase* command, const FunBuildInfo& building, const QueueInfo* queue, int stateOnFailure);
    void settle(const engine::Dictionary* params, GoldMode mode, int done, const char* guideStep);
};

inline DragonBuildingController& dragonBuildings() { return *DragonBuildingController::getInstance(); }
