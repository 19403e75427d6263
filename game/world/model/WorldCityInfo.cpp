/*
 * Holds the parts of a tile's record that don't depend on the server's list of points: making it
 * plain ground, forgetting its owners, reading its terrain from the shown map, and giving access
 * to the building records. Position comes before terrain, and terrain before the type of the
 * ground, since each is worked out from the one before. The building records are handed out as
 * references, so what is written through them lands in the tile.
 */
#include "game/world/model/WorldCityInfo.h"

#include "engine/map/TileMap.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

void readTerrain(WorldCityInfo& tile, const TileLayer* layer) {
    // The mask keeps only the tile's number, which the tile set is looked up by. A missing layer
    // counts as an empty cell, 0, and then the record is left untouched.
    TileId id = layer ? layer->getTile(int(tile.cityPos.x), int(tile.cityPos.y)) & tileNumber : 0;
    auto* tileSet = id == 0 ? nullptr : layer->getTileSet(id);
    if (!tileSet) return;
    tile.groundGid = id;
    auto* properties = tileSet->propertiesOf(id);
    auto* corners = properties ? properties->as<Array>("terrain") : nullptr;
    if (!corners || corners->empty()) return;
    // The last corner decides: with corners 0, 0, 1, 2 the terrain is the one listed under "2".
    if (auto* terrain = tileSet->terrains->as<Dictionary>(corners->text(corners->size() - 1)))
        readAll(terrain, {{"name", tile.terrainName}, {"type", tile.terrainType}});
}

}  // namespace

// The name is compared first, so the player is `Own` and not `Ally` even though he belongs to his
// own alliance.
int relationTo(const std::string& name, const std::string& allianceId) {
    return name == player().name ? Relation::Own : isOwnAlliance(allianceId) ? Relation::Ally : Relation::Other;
}

Vec2 viewPointOf(const WorldCityInfo& tile) { return world().getViewPoint(tile.cityPos, tile.serverId); }

// Can be const although it writes, because the members are references into the tile. `updateTime`
// is taken as it comes, without the conversion from seconds that the list of points needs.
void AllianceBuildingRef::read(const Dictionary* news) const {
    readPresent(news, {{"stat", state}, {"curDef", durability}, {"maxDef", maxDurability}, {"updateTime", updateTime}});
}

void AllianceAreaOwnerInfo::read(const Dictionary* news) {
    if (!news->has("owner")) *this = {};
    readPresent(news->dictionary("owner"), {{"uid", uid},
                                            {"name", name},
                                            {"allianceId", allianceId},
                                            {"abbr", abbr},
                                            {"team", team},
                                            {"ownerMarchUuid", marchUuid},
                                            {"pic", pic}});
}

// An index outside the map changes nothing. The territory is kept; `forgetTerritory` is there to
// clear it.
void WorldCityInfo::setInfo(int index, int kingdom) {
    if (!world().isTileIndex(index)) return;
    serverId = kingdom;
    setCityIndex(index);
    setOriginInfo();
    cityType = terrainName == Text::tileFishingGround ? FishingGround : Ground;
    kindCode = TileKindCode::None;
    // With -1 as parent, `getMainIndex` gives the tile's own index.
    parentCityIndex = mainCityIndex = -1;
    forgetHolder();
}

void WorldCityInfo::forgetHolder() {
    for (auto* text : {&playerName, &autograph, &pic, &allianceShortName, &allianceFullName}) text->clear();
    mcState = winNum = 0;
    crossState = srcServer = -1;
}

void WorldCityInfo::forgetTerritory() {
    for (auto* text :
         {&territoryAllianceId, &territoryName, &territoryAbbr, &territoryIcon, &territoryNickname, &territoryDirection})
        text->clear();
    territoryId = territoryLevel = -1;
    territoryActive = 0;
}

void WorldCityInfo::setCityIndex(int index) {
    cityIndex = index;
    cityPos = world().getPointByIndex(index);
}

void WorldCityInfo::setOriginInfo() {
    auto* view = WorldMapView::instance();
    auto* map = view ? view->getMap() : nullptr;
    // Without a shown map the terrain read earlier stays.
    if (!map) return;
    terrainName.clear();
    terrainType.clear();
    readTerrain(*this, map->getLayer("ground"));
    // The second layer counts only where the first gives no type or open land. If its cell is
    // empty, the first reading stands; if it says "stop", that replaces "space".
    if (terrainType.empty() || terrainType == "space") readTerrain(*this, map->getLayer("tile"));
}

bool WorldCityInfo::isOwn() const { return playerName == player().name; }

// Any type other than the throne and a palace gets the trebuchet's record, so callers must know
// that one of the three stands here.
const WarBuildingInfo& WorldCityInfo::warBuilding() const {
    if (cityType == Throne) return throne;
    return cityType == ZodiacBuilding ? zodiac : trebuchet;
}

// The values must follow the order of the members of `AllianceBuildingRef`. Durability and its
// maximum have the same type, as have the two times, so a swap would compile and go unnoticed. The
// outer braces make the optional, the inner ones the reference record.
std::optional<AllianceBuildingRef> WorldCityInfo::getAllianceBuilding(WorldCityType type) {
    switch (type) {
        case AllianceFortress:
            return {{fortress.tuid, fortress.tstat, fortress.tdef, fortress.tdefmax, fortress.tstime, fortress.tutime,
                     fortress.rate}};
        case AllianceSuperMine:
            return {{superMine.truid, superMine.trstat, superMine.trdef, superMine.trdefmax, superMine.trstime, superMine.trutime,
                     superMine.rate}};
        case AllianceTower:
            return {{tower.ttuid, tower.ttstat, tower.ttdef, tower.ttdefmax, tower.ttstime, tower.ttutime, tower.rate}};
        case AllianceBanner:
            return {{banner.tfuid, banner.tfstat, banner.tfdef, banner.tfdefmax, banner.tfstime, banner.tfutime, banner.rate}};
        case AllianceWarehouse:
            return {{warehouse.twuid, warehouse.twstat, warehouse.twdef, warehouse.twdefmax, warehouse.twstime, warehouse.twutime,
                     warehouse.rate}};
        default: return std::nullopt;
    }
}
