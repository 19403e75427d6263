#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string_view>

enum class GoldMode : int;

/// Keeper of the buildings in the dragons' area.
class DragonBuildingController : public engine::Object {
public:
    static DragonBuildingController* getInstance();

    int getBuildKey(int64_t type, int64_t pos) const { return int(type * 1000 + pos); }
    /// Whether a building of a type has at least a level and can be used.
    bool isExistBuildByTypeLv(int type, int level) const;
    /// The key of the highest building of a type; 0 when there is none.
    int getMaxLvBuildByType(int type) const;
    /// Ends the work on a building for gold, or speeds it up with an item.
    bool costCD(int key, std::string_view itemId, int64_t gold);
    void retDataFromServer(const engine::Dictionary* data);
    /// Keeps what a building will be when its work is done.
    void pushBuildQueue(const engine::Dictionary* building);
    /// The work on a building has been called off.
    void cancelBuildState(int key);

    // What the server answers
    void endOpenFunBuild(const engine::Dictionary* params, GoldMode mode);
    void endUpFunBuild(const engine::Dictionary* params, GoldMode mode);
    void endGetFunBuildProduct(const engine::Dictionary* params);
    void endPlantFood(const engine::Dictionary* params);
};
