#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/lists/ListRows.h"

/// How many there are of one type of soldiers, below its picture. Three stand in a line.
class TroopArmyCellSec : public ListRow {
public:
    TroopArmyCellSec() { setContentSize({170, 190}); }
    void setData(const std::string& id, int64_t count) { notBuilt("show a type of soldier in a grid"); }
};
