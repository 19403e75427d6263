/*
 * Hands each request for a bubble to notBuilt, whatever the item.
 */
#include "game/items/StoreMallCellTipNew.h"

#include "game/base/NotBuilt.h"

StoreMallCellTipNew* StoreMallCellTipNew::create(std::string_view) { return notBuilt("explain an item in a bubble"); }
