/*
 * Offers work on a tower to the alliance that owns it, by the state of the building, and mere tips
 * otherwise. Taps only get their sound here.
 */
#include "game/world/tiles/menus/TerritoryTowerTile.h"

#include "game/ui/sound/SoundEffects.h"

std::vector<TileMenu::Choice> TerritoryTowerTile::choices() const {
    if (!isAtHome() || !isOfOwnAlliance()) return {tips};
    switch (building().state) {
        case Unfinished: return {build, details};
        case Rising: return {details, recallOwn(), build};
        case Empty: return {details};
        default: return {tips};
    }
}

bool TerritoryTowerTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    return AllianceBuildingTile::onClickButton(action);
}
