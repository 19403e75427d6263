/*
 * Chooses the buttons of a fortress by kingdom, owner and state, and opens the view of its
 * territory effects. Other taps go on to StrongholdTile after their sound.
 */
#include "game/world/tiles/menus/TerritoryTile.h"

#include "game/alliance/territory/TerritoryFunctionView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/tiles/menus/TileActions.h"

using enum TileButtonState;

std::vector<TileMenu::Choice> TerritoryTile::choices() const {
    if (!isAtHome()) return {tips};
    if (isOfOwnAlliance()) return choicesOfOwn(tips);
    if (isRazedByOwnSide() && recallOwn().isOffered) return {recallOwn(), details};
    // Scouting is left out while others make it fall.
    if (building().state == Falling && !isRazedByOwnSide()) return {attack, details, rally};
    return {attack, details, rally, scout};
}

bool TerritoryTile::onClickButton(TileButtonState action) {
    playSoundEffect(action == Attack || action == Scout || action == Rally ? "attack" : "currency");
    if (action != TerritoryEffects) return StrongholdTile::onClickButton(action);
    openFullView(TerritoryFunctionView::create(building().state));
    return true;
}
