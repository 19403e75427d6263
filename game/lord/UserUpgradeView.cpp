#include "game/lord/UserUpgradeView.h"

#include "game/base/NotBuilt.h"

UserUpgradeView* UserUpgradeView::create() { return notBuilt("celebrate a new level"); }
