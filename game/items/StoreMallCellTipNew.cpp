#include "game/items/StoreMallCellTipNew.h"

#include "game/app/NotBuilt.h"

StoreMallCellTipNew* StoreMallCellTipNew::create(std::string_view) { return notBuilt("explain an item in a bubble"); }
