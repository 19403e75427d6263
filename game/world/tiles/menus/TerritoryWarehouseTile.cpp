/*
 * Lets members of the owning alliance build the warehouse and then store and withdraw goods, both
 * through one view that is told the direction. Other taps go on to AllianceBuildingTile.
 */
#include "game/world/tiles/menus/TerritoryWarehouseTile.h"

#include "game/alliance/territory/details/TerritoryWarehouseView.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/tiles/menus/TileActions.h"

using namespace TileActions;
using enum TileButtonState;

std::vector<TileMenu::Choice> TerritoryWarehouseTile::choices() const {
    if (!isAtHome() || !isOfOwnAlliance()) return {tips};
    switch (building().state) {
        case Unfinished: return {details, build};
        case Rising: return {recallOwn(), details, build};
        case Empty: return {details, {Store, Text::warehouseDeposit}, {Withdraw, Text::warehouseWithdraw}};
        default: return {tips};
    }
}

bool TerritoryWarehouseTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (action != Store && action != Withdraw) return AllianceBuildingTile::onClickButton(action);
    bool stores = action == Store;
    // An empty store is refused before caravans are looked at; storing skips this test, since it
    // needs no stock.
    if (!stores && state().territoryStorageTotal == 0) refuse(Text::warehouseHoldsNothing);
    else if (!tellIfCaravanIsOut(stores)) openFullView(TerritoryWarehouseView::create(index(), stores));
    // Refusals close the menu too.
    return true;
}
