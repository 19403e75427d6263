/*
 * Passes the making of this view on to `notBuilt`.
 */
#include "game/store/FreeListView.h"

#include "game/base/NotBuilt.h"

FreeListView* FreeListView::create(int) { return notBuilt("show what a gold pack has brought"); }
