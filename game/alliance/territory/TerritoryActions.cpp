#include "game/alliance/territory/TerritoryActions.h"

#include "game/ui/dialogs/Support.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/model/WorldCityType.h"
#include "game/world/model/WorldErrands.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

void startPlacement(const TerritoryPlacement& placement) {
    world().placement = placement;
    world().openTileIndex = placement.index;
    popups().removeAllPopupView();
    if (auto* map = WorldMapView::instance()) map->gotoTilePointAndFetch(world().getPointByIndex(placement.index));
    else enterWorldAt(placement.index);
}

void startBannerPlacement(int tileIndex, const std::string& flag) {
    startPlacement({.kind = WorldCityType::AllianceBanner, .index = tileIndex, .flag = flag});
}

void showTerritoryHelp() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::Territory); }
