#pragma once

#include "engine/base/Values.h"

class FunBuildInfo;

/// Keeper of the city's buildings and of the rules around them.
class FunBuildController : public engine::Object {
public:
    static FunBuildController* getInstance();

    /// What names a building everywhere: its type and its place.
    int getBuildKey(int type, int pos) const { return type * 1000 + pos; }
    /// The castle's level; 0 when there is none.
    int getMainCityLv() const;
    /// The highest level among the buildings of a type; -1 when there is none.
    int getMaxLvByType(int type) const;
    /// Whether a building of a type has at least a level and can be used.
    bool isExistBuildByTypeLv(int type, int level) const;

    /// Keeps what a building will be when its work is done.
    void pushBuildQueue(const engine::Dictionary* building);
    /// The same at log-in, where the building itself knows when its work ends.
    FunBuildInfo& initSetUpBuildingInfo(const engine::Dictionary* building);
};
