#include "game/store/NewGoldChangeView.h"

#include "game/app/NotBuilt.h"

NewGoldChangeView* NewGoldChangeView::create(int) { return notBuilt("open the store"); }
