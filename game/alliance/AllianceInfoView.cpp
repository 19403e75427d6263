#include "game/alliance/AllianceInfoView.h"

#include "game/app/NotBuilt.h"

AllianceInfoView* AllianceInfoView::create(AllianceInfo*) { return notBuilt("open the alliance's home"); }
