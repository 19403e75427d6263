/*
 * Runs the menu of a mine that an alliance first builds and then gathers from. The building's
 * state decides the buttons until the mine is open; from then on the icon and the title stand for
 * its resource and stock. The server's detail brings the amount that is left, and whatever needs
 * no special treatment goes on to AllianceBuildingTile.
 */
#include "game/world/tiles/menus/TerritoryResourceTile.h"

#include "game/alliance/territory/TerritoryActions.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum TileButtonState;

std::vector<TileMenu::Choice> TerritoryResourceTile::choices() const {
    if (!isAtHome()) return {{Details, Text::territoryBuildingEffects}};
    if (!isOfOwnAlliance()) return {tips};
    if (building().state == Unfinished) return {details, build};
    if (building().state == Rising) return {details, recallOwn(), build};
    if (building().state == Falling && recallOwn().isOffered) return {details, recallOwn()};
    // A falling mine comes this far too when no recall is offered, so being open is tested apart
    // from the state.
    if (m_building.isOpenMine()) return {details, {GatherSuperMine, Text::tileGather}};
    return {tips};
}

std::string TerritoryResourceTile::icon() const {
    return m_building.isOpenMine() ? CCCommonUtils::getResourceIconByType(int(place().superMine.tres))
                                   : AllianceBuildingTile::icon();
}

void TerritoryResourceTile::showLiveValue() {
    if (!m_building.isOpenMine()) return AllianceBuildingTile::showLiveValue();
    showValue(m_building.stockNow(), plain);
}

void TerritoryResourceTile::readMore(const Dictionary& detail) {
    detail.readIfPresent("tq", place().superMine.remaining);
    m_building.remember();
    // Written with each detail, so one without the key clears what another tile has left in this
    // shared state.
    state().territoryCollectEffect = detail.has("territory_positive_effect");
}

/// The detail also says whether the ground helps those who gather.
bool TerritoryResourceTile::needsDetail(TileButtonState action) const {
    return action == Details || action == GatherSuperMine || AllianceBuildingTile::needsDetail(action);
}

bool TerritoryResourceTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (action != GatherSuperMine) return AllianceBuildingTile::onClickButton(action);
    if (!tellIfCastleIsTooLow(place().superMine.tres)) world().openMarchDeploy({.point = target(), .ownerFlag = 0});
    // True even when the castle is too low: the player has been told, and the menu closes without
    // a march.
    return true;
}
