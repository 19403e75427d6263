#include "game/store/GoldExchangeView.h"

#include "game/app/NotBuilt.h"

GoldExchangeView* GoldExchangeView::create() { return notBuilt("sell gold"); }
