/*
 * Leaves the making of this view to `notBuilt`.
 */
#include "game/store/GoldExchangeView.h"

#include "game/base/NotBuilt.h"

GoldExchangeView* GoldExchangeView::create() { return notBuilt("sell gold"); }
