/*
 * Hands a chosen building or banner over to the world map and tells the player why a mine or a
 * territory matters. Each placement goes through `startPlacement`, which leaves the request in the
 * world's state before the map opens; a banner is just a request with a flag and without a
 * building's id.
 */
#include "game/alliance/territory/TerritoryActions.h"

#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/ResourceLevels.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/model/WorldErrands.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

void startPlacement(const TerritoryPlacement& placement) {
    world().placement = placement;
    world().openTileIndex = placement.index;
    enterWorldAt(placement.index);
}

void startBannerPlacement(int tileIndex, const std::string& flag) {
    startPlacement({.kind = WorldCityType::AllianceBanner, .index = tileIndex, .flag = flag});
}

// Shows at most one dialog, and returns true exactly when it showed one. The limit for any mine is
// tested first: with limits 10 and 15, a castle of 8 reads about 10, one of 12 reads about 15, and
// one of 15 passes.
bool tellIfCastleIsTooLow(WorldResourceTypeLord yield) {
    int castle = city().getMainCityLv(), forAnyMine = state().allianceTerritory1K13, forYield = castleLevelFor(int(yield));
    bool isStone = yield == WorldResourceTypeLord::Stone;
    if (castle < forAnyMine) YesNoDialog::showYesDialog(textFor(Text::superMineNeedsCastle, std::to_string(forAnyMine)));
    else if (castle < forYield)
        YesNoDialog::showYesDialog(textFor(Text::gatheringNeedsCastle, std::to_string(forYield),
                                           textFor(isStone ? Text::allianceQuarry : Text::allianceIronMine)));
    return castle < std::max(forAnyMine, forYield);
}

void showTerritoryHelp() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::Territory); }
