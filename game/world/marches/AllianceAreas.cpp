/*
 * Writes alliance buildings and the ground they claim into the world's store, and keeps the nodes
 * drawn for them in step. Putting up and taking down share a path: `changeTile` wipes each tile
 * and refills it unless it becomes ground, and then the teleports play the move. The ground
 * methods work on squares of tiles that the store knows, and mostly set flags there. Nodes of an
 * area carry the tile's index as their tag, which is how they are found again and removed.
 */
#include "game/world/marches/AllianceAreas.h"

#include "game/models/State.h"
#include "game/ui/lines/CCLineBatchedSprite.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/Teleports.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;
using enum AllianceBuildingRef::State;
using MapPieces::toMiddleOfFour;

namespace {

int kindCodeOf(WorldCityType kind) {
    static const std::map<WorldCityType, int> codes{{AllianceFortress, TileKindCode::Fortress},
                                                    {AllianceSuperMine, TileKindCode::SuperMine},
                                                    {AllianceTower, TileKindCode::Tower},
                                                    {AllianceWarehouse, TileKindCode::Warehouse},
                                                    {AllianceBanner, TileKindCode::Banner}};
    // `at` throws for a kind that isn't listed, so ground must be sorted out before, as
    // `changeTile` does.
    return codes.at(kind);
}

}  // namespace

// Buildings

void AllianceAreas::doAllianceArea(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId,
                                   WorldResourceTypeLord resource) {
    Teleports::Move move{.index = index,
                         .arrives = isPlaced,
                         .tiles = world().furtherTilesOf(kind, index),
                         .lingers = 0.25f,
                         .refetches = kind == AllianceFortress};
    // The building's main tile joins the rest, so the loop treats them alike, and each tile of a
    // new building leads back to `index` as its parent.
    move.tiles.push_back(index);
    for (int covered : move.tiles) {
        auto& tile = changeTile(covered, isPlaced ? kind : Ground, allianceId);
        if (isPlaced) tile.parentCityIndex = index;
        if (isPlaced && kind == AllianceSuperMine) tile.superMine.tres = resource;
    }
    m_layers.m_unbatchLabelNode->removeChildByTag(index);
    m_view.teleports().play(move, MapPieces::picture("world_baolei.png", viewPointOf(world().tiles[index]) + toMiddleOfFour));
}

void AllianceAreas::pushAddTower(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId, int towerCount,
                                 const std::string& flag) {
    auto& tile = changeTile(index, isPlaced ? kind : Ground, allianceId);
    if (isPlaced) {
        // Has to follow `changeTile`, whose wipe would take these values away again.
        tile.tower.ttcount = towerCount;
        tile.banner.tflag = flag;
    }
    m_layers.m_towerRangeNode->removeChildByTag(index);

    auto* look = towerPicture(kind, tile.getAllianceBuilding(kind)->state);
    auto* picture = kind == AllianceTower ? MapPieces::picture(look, viewPointOf(tile) + Vec2{-133, -67}, 1, {})
                                          : MapPieces::picture(look, viewPointOf(tile) + Vec2{0, 48});
    // Ground that another building claims or covers, too, is told anew when this one has gone.
    m_view.teleports().play({.index = index, .arrives = isPlaced, .tiles = {index}, .refetches = true}, picture);
}

/// Wipes a tile, and stores that a new building stands on it, or none for `Ground`.
WorldCityInfo& AllianceAreas::changeTile(int index, WorldCityType kind, const std::string& allianceId) {
    auto& tile = world().tiles[index];
    tile.setInfo(index, shownKingdom());
    m_view.tileItems().releaseCity(tile);
    if (kind == Ground) return tile;
    tile.cityType = kind;
    tile.kindCode = kindCodeOf(kind);
    tile.territoryAllianceId = allianceId;
    tile.getAllianceBuilding(kind)->state = Unfinished;
    return tile;
}

void AllianceAreas::onRefreshAAreaBuilding(int index, int state, WorldCityType kind) {
    auto* tile = world().findTile(index);
    auto building = tile ? tile->getAllianceBuilding(kind) : std::nullopt;
    if (!building) return;
    // `building` refers to the tile's own fields, so this changes the stored record that is drawn
    // next.
    building->state = state;
    m_view.createCity(*tile);
}

// Ground

std::vector<WorldCityInfo*> AllianceAreas::tilesAround(int index, int first, int last) {
    std::vector<WorldCityInfo*> tiles;
    Vec2 centre = world().getPointByIndex(index);
    for (int y = first; y <= last; ++y)
        for (int x = first; x <= last; ++x)
            if (auto* tile = world().findTile(world().getIndexByPoint(centre + Vec2{float(x), float(y)}))) tiles.push_back(tile);
    return tiles;
}

std::vector<WorldCityInfo*> AllianceAreas::squareAround(int index, int range) {
    constexpr int widest = 99;
    range = std::clamp(range, 0, widest);
    // The square is as wide as `range`: 5 gives -2 to 2, while 4 gives -2 to 1, one more tile on
    // the lower side. 0, or a negative range raised to 0, gives 0 to -1 and so no tiles.
    return tilesAround(index, -range / 2, range - 1 - range / 2);
}

void AllianceAreas::initAAreaBlankInfo(int index, int range, bool isOwn) {
    auto* stronghold = world().findTile(index);
    if (!stronghold) return;
    bool isActive = stronghold->fortress.tstat >= Manned && stronghold->fortress.tstat <= Falling;
    auto ownAlliance = player().getAllianceId();
    for (auto* tile : squareAround(index, range)) {
        tile->inAreaRange = true;
        // Ground with an owner goes by that owner, and `isOwn` settles only unclaimed ground.
        tile->inOwnArea = tile->territoryAllianceId.empty() ? isOwn : tile->territoryAllianceId == ownAlliance;
        // Set here but not cleared, so a fortress that isn't active leaves alone what an active
        // one beside it has marked.
        if (isActive) tile->areaActive = true;
    }
}

void AllianceAreas::resetAAreaInfo(int index, int range) {
    // No tile is asked whose it is: the whole square is cleared, with the name and the outline
    // tagged with each tile.
    for (auto* tile : squareAround(index, range)) {
        tile->forgetTerritory();
        tile->inAreaRange = tile->inOwnArea = tile->areaActive = false;
        m_layers.m_allianceAreaLabelNode->removeChildByTag(tile->cityIndex);
        m_layers.m_allianceAreaNode->removeChildByTag(tile->cityIndex);
    }
}

void AllianceAreas::hideSameBoard(int index) {
    auto* tile = world().findTile(index);
    if (!tile || tile->territoryDirection.empty()) return;
    struct Side {
        int neighbour;
        char drawn, hidden;  // its letter in `territoryDirection`
    };
    int row = world().mapWidth;
    // A row is `mapWidth` tiles long, so the tiles above and below are that far off in the index.
    // With "lr" and the same alliance to the right, the text becomes "ly": the letter is swapped,
    // not cut out, so the hidden side can still be told. The neighbour's own side needs its own
    // call.
    for (auto side : {Side{index - 1, 'l', 'z'}, {index + 1, 'r', 'y'}, {index - row, 't', 's'}, {index + row, 'b', 'x'}}) {
        auto* neighbour = world().findTile(side.neighbour);
        auto letter = tile->territoryDirection.find(side.drawn);
        if (letter != std::string::npos && neighbour && neighbour->territoryAllianceId == tile->territoryAllianceId)
            tile->territoryDirection[letter] = side.hidden;
    }
}

void AllianceAreas::onShowAAreaLb(bool show) {
    // Tested at the moment of the call, so a label that scrolls into view later stays hidden until
    // the next one.
    for (auto& label : m_layers.m_allianceAreaLabelNode->getChildren())
        label->setVisible(show && WorldMapView::isInWinsize(label->toWorld({}), 1));
}

void AllianceAreas::onShowMarkLine() {
    constexpr int markTag = 8989898;
    // Both go before the checks below, so leaving the alliance or losing the rally point also
    // clears the old mark.
    m_layers.m_marchLineLayer->removeChildByTag(markTag);
    m_layers.m_markLineNode->removeChildByTag(markTag);
    auto& alliance = ownAlliance();
    if (!player().isInAlliance() || alliance.rallyPoint == 0) return;

    Vec2 mark = world().getViewPointOfTile(alliance.rallyPoint);
    m_layers.m_markLineNode->addChild(MapPieces::picture("mark_flag.png", mark, 0.8f), 0, markTag);
    if (alliance.leaderPoint == 0) return;  // the leader's city stands nowhere
    Vec2 leader = world().getViewPointOfTile(alliance.leaderPoint);
    if (auto* line = CCLineBatchedSprite::create(leader + toMiddleOfFour, mark, 25, 10)) {
        line->setColor({255, 177, 0});
        m_layers.m_marchLineLayer->addChild(line, 0, markTag);
    }
}
