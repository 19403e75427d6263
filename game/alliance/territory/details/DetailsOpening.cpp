/*
 * Chooses the details screen for an alliance's building by its type and by whether it is in use,
 * and opens it.
 */
#include "game/alliance/territory/details/DetailsOpening.h"

#include "game/alliance/territory/details/TerritoryInfoDetailView.h"
#include "game/alliance/territory/details/TerritoryInformationView.h"
#include "game/alliance/territory/details/TerritoryResourceDetailView.h"
#include "game/alliance/territory/details/TerritoryWarehouseDetailView.h"
#include "game/ui/popups/ViewOpening.h"

using enum WorldCityType;

void openTerritoryDetails(const WorldCityInfo& tile) {
    // Just towers and warehouses can be in use. While unfinished they share the general screen
    // with the remaining types, whereas a mine has its own in any state.
    bool isInUse = TerritoryBuilding(tile).isInUse();
    if (tile.cityType == AllianceSuperMine) openFullView(TerritoryResourceDetailView::create(tile));
    else if (isInUse && tile.cityType == AllianceTower) openFullView(TerritoryInformationView::create(tile));
    else if (isInUse && tile.cityType == AllianceWarehouse) openFullView(TerritoryWarehouseDetailView::create(tile));
    else openFullView(TerritoryInfoDetailView::create(tile));
}
