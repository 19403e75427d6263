#include "game/store/FreeListView.h"

#include "game/app/NotBuilt.h"

FreeListView* FreeListView::create(int) { return notBuilt("show what a gold pack has brought"); }
