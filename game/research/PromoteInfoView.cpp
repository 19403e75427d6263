#include "game/research/PromoteInfoView.h"

#include "game/base/NotBuilt.h"

PromoteInfoView* PromoteInfoView::create(int) { return notBuilt("advise how to become stronger"); }
