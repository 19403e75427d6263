#include "game/alliance/AllianceInfoView.h"

#include "game/base/NotBuilt.h"

// Hands the request to `notBuilt`; the alliance passed in is not used.
AllianceInfoView* AllianceInfoView::create(AllianceInfo*) { return notBuilt("open the alliance's home"); }
