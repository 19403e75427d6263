#include "game/lord/UserUpgradeView.h"

#include "game/app/NotBuilt.h"

UserUpgradeView* UserUpgradeView::create() { return notBuilt("celebrate a new level"); }
