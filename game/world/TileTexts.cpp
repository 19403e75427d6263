/*
 * Builds the names and distances that are shown for places on the world map. nameOfPlace sorts the
 * cases: alliance buildings go on to nameOfAllianceBuilding, villages with a holder are named
 * after him, and the rest take the name of their kind. Nothing is kept between calls.
 */
#include "game/world/TileTexts.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/world/Villages.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/model/TileKinds.h"
#include "game/world/WorldController.h"

using enum WorldCityType;

std::string placeText(int tileIndex, int kingdom) { return placeText(world().getPointIn(kingdom, tileIndex)); }

std::string kingdomText(int id) {
    auto* kingdom = world().findKingdom(id);
    // A kingdom that is not in the list appears by its number.
    return textFor(Text::kingdomCaption) + " " + (kingdom ? kingdom->name : std::to_string(id));
}

std::string nameOfAllianceBuilding(const WorldCityInfo& tile) {
    // Replaces the usual name of fortresses and warehouses only; towers keep their number and
    // mines the name of their resource.
    auto& nickname = tile.territoryNickname;
    switch (tile.cityType) {
        case AllianceFortress:
            return nickname.empty() ? textFor(Text::numberedFortress, std::to_string(tile.fortress.tcount)) : nickname;
        case AllianceWarehouse: return nickname.empty() ? textFor(Text::allianceWarehouse) : nickname;
        case AllianceTower: return textFor(Text::numberedTower, std::to_string(tile.tower.ttcount));
        case AllianceSuperMine: return getResNameByType(tile.superMine.tres);
        default: return textFor(Text::allianceBanner);
    }
}

std::string nameOfPlace(const WorldCityInfo& tile) {
    if (isAllianceBuilding(tile.cityType)) return nameWithAlliance(tile.territoryAbbr, nameOfAllianceBuilding(tile));
    // A village without a holder has an empty playerName and is named by its kind, like other
    // tiles.
    if (tile.cityType != Village || tile.playerName.empty())
        return WorldTiles::getWorldNameByType(tile.cityType, tile.getMainIndex());
    return nameWithAlliance(world().holderOf(tile.playerName).allianceShortName,
                            tile.playerName + textFor(Text::villageOfPlayer));
}

float kilometresTo(int tileIndex) {
    constexpr float unitsPerKilometre = 100;
    // Measured in a straight line through the map's view, not in tiles: 250 units make 2.5
    // kilometres.
    return world().getViewPointOfTile(tileIndex).distance(world().getViewPoint(world().ownCityPoint)) / unitsPerKilometre;
}
