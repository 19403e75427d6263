/*
 * Picks the buttons of a banner's menu from the kingdom, the owner and the building's state. It
 * answers two taps itself, the overview of banners and the march to a banner of the own alliance;
 * StrongholdTile handles the others.
 */
#include "game/world/tiles/menus/TerritoryBannerTile.h"

#include "game/alliance/territory/AllianceBannerManagerView.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using enum TileButtonState;

std::vector<TileMenu::Choice> TerritoryBannerTile::choices() const {
    const Choice overview{Banners, Text::territoryBanners, isOfOwnAlliance()};
    if (!isAtHome()) return {details, overview};
    if (isOfOwnAlliance()) return choicesOfOwn(overview);
    if (isRazedByOwnSide() && recallOwn().isOffered) return {details, recallOwn()};
    // The same four buttons as in the last line, but scouting comes before the rally while others
    // make it fall.
    if (building().state == Falling && !isRazedByOwnSide()) return {attack, details, scout, rally};
    return {attack, details, rally, scout};
}

bool TerritoryBannerTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (action == Banners) openFullView(AllianceBannerManagerView::create());
    else if (action == Attack && isOfOwnAlliance()) world().openMarchDeploy({.point = target()});  // which costs no shield
    else return StrongholdTile::onClickButton(action);
    return true;
}
