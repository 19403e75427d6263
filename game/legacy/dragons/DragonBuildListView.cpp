/*
 * Supplies the building list with the types for a place and the state of each offer, and opens the
 * upgrade view for the chosen type.
 */
#include "game/legacy/dragons/DragonBuildListView.h"

#include "game/base/LocalController.h"
#include "game/legacy/dragons/DragonBuildUpgradeView.h"
#include "game/texts/legacy/DragonVillage.h"
#include "game/ui/popups/ViewOpening.h"

std::string DragonBuildListView::typesAt(int pos) const {
    return dragonBuildings().orderBuild(dragonBuildings().getBuildByPos(pos));
}

BuildListView::Offer DragonBuildListView::offerOf(int type) const {
    auto lockText = lockTextOf(type);
    // The limit counts only when nothing else locks the type, so the reason from lockTextOf() is
    // never overwritten.
    if (lockText.empty() && dragonBuildings().bReachLimit(type)) lockText = textFor(Text::dragonNestTooLow);
    return {type, rowFor(type)->integer("num"), dragonBuildings().getBuildNumByType(type), lockText};
}

void DragonBuildListView::openUpgrade(int type, int pos) { openFullView(DragonBuildUpgradeView::create(type, pos)); }
