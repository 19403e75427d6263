#include "game/research/PromoteInfoView.h"

#include "game/app/NotBuilt.h"

PromoteInfoView* PromoteInfoView::create(int) { return notBuilt("advise how to become stronger"); }
