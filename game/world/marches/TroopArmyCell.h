#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/layout/CCAniNode.h"

/// A type of soldier with its picture, name and count, for grids.
class TroopArmyCellSec : public CCAniNode {
public:
    static TroopArmyCellSec* create(const std::string& id, const std::string& count) {
        return notBuilt("show a type of soldier in a grid");
    }
};
