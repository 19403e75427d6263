/*
 * Passes a request to open the store on to notBuilt, whatever the kind of shop.
 */
#include "game/store/NewGoldChangeView.h"

#include "game/base/NotBuilt.h"

NewGoldChangeView* NewGoldChangeView::create(int) { return notBuilt("open the store"); }
