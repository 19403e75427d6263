#pragma once

#include "engine/base/Values.h"

/// Keeper of the city's buildings and of the rules around them.
class FunBuildController : public engine::Object {
public:
    static FunBuildController* getInstance();

    /// What names a building everywhere: its type and its place.
    int getBuildKey(int type, int pos) const { return type * 1000 + pos; }
    /// The level of the castle; 0 before there is one.
    int getMainCityLv() const;
    /// Keeps what a building will be when its work is done.
    void pushBuildQueue(const engine::Dictionary* building);
};
