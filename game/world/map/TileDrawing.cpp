/*
 * Draws fetched map tiles a few per frame, so that a large reply doesn't have to be drawn in one
 * go. addCityInMainThread only queues indexes; drawPending takes them off the queue and hands each
 * tile's record to createCity, which renews the border, the ground, the edge lights and the items.
 * Tiles with more than bare ground are noted in m_drawnCities, whose oldest entries are released
 * when it grows too long. A reload empties the queue at once, but the old picture is wiped only in
 * the frame that draws the first new tiles.
 */
#include "game/world/map/TileDrawing.h"

#include "engine/map/TileMap.h"
#include "engine/widgets/Label.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/text/Rows.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/drawing/TileOverlays.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/map/Teleports.h"
#include "game/world/map/TilePanels.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr TileId builtGround = 138;
// Trimming goes well below the limit, so that it comes once in about a hundred new tiles and not
// with each one.
constexpr size_t mostDrawn = 500, drawnAfterTrimming = 400;

bool isGone(const WorldCityInfo& tile) { return tile.isBeatenMonster() && !tile.monster.needRedraw; }

}  // namespace

// The list is appended backwards because drawPending takes from the back: {5, 6} is stored as 6,
// 5, and 5 is drawn first. New tiles thereby go ahead of those that still wait. News of a single
// tile leaves a pending reload standing for the next area of the current kingdom. An empty area
// still sets m_isCreatingCities, so that drawPending gets to report the end.
void TileDrawing::addCityInMainThread(const std::vector<int>& indexes, int kingdom) {
    bool isOneTile = indexes.size() == 1;  // news of that tile, and no area
    if (m_view.m_needReload && !isOneTile && kingdom == player().currentServerId) {
        m_view.m_needReload = false;
        m_pendingCities.clear();
        m_wipesFirst = true;
    }
    m_pendingCities.insert(m_pendingCities.end(), indexes.rbegin(), indexes.rend());
    m_isCreatingCities = true;
    if (indexes.size() > 1) m_view.overlay().showLoading(true);
}

void TileDrawing::drawPending() {
    if (!m_isCreatingCities) return;
    if (std::exchange(m_wipesFirst, false)) wipe();
    // With 100 tiles waiting, three frames draw 41, 41 and 18, and the third also ends the job. An
    // index whose record is gone from the store uses up its turn and is skipped.
    for (size_t drawn = 0; drawn < tilesPerFrame && !m_pendingCities.empty(); ++drawn) {
        auto* tile = world().findTile(m_pendingCities.back());
        m_pendingCities.pop_back();
        if (tile) createCity(*tile);
    }
    if (m_pendingCities.empty()) {
        m_isCreatingCities = false;
        world().setisAsyEnd(true);
        m_view.onSendHelpCmd();
    }
    m_view.tileOverlays().showAndHideUnBatchLabel();
    m_view.tileOverlays().onShowAndHideSpinLb();
    m_view.allianceAreas().onShowMarkLine();
}

void TileDrawing::clear() {
    m_pendingCities.clear();
    m_isCreatingCities = m_wipesFirst = false;
    wipe();
}

void TileDrawing::wipe() {
    for (int index : std::exchange(m_drawnCities, {})) releaseTile(index);
    m_view.tileItems().clear();
    m_layers.clearTiles();
}

void TileDrawing::createCity(const WorldCityInfo& tile) {
    int index = tile.cityIndex;
    drawBorder(tile);
    // The border is drawn before this, since every tile has its own, while the throne is drawn
    // once, from its main tile.
    if (tile.cityType == Throne && tile.getMainIndex() != index) return;
    m_view.tileItems().releaseCity(tile);
    // The old items are released by now, so a beaten monster, or a thing that is just fading in or
    // out, leaves its tile without them. drawGround stands last because it changes the ground,
    // which must not happen for those.
    if (isGone(tile) || m_view.teleports().isRunningAt(tile.getMainIndex()) || !drawGround(tile)) return;
    drawEdgeLights(tile);
    if (tile.cityType != Ground) noteDrawn(index);
    m_view.tileOverlays().addUnderNode(index);
    m_view.panels().onTileDrawn(tile);
}

void TileDrawing::drawBorder(const WorldCityInfo& tile) {
    // Border and name carry the tile's index as their tag. Both go before the new ones come, so a
    // tile that belongs to no territory any more ends up with neither.
    m_layers.m_allianceAreaNode->removeChildByTag(tile.cityIndex);
    m_layers.m_allianceAreaLabelNode->removeChildByTag(tile.cityIndex);
    if (tile.territoryDirection.empty()) return;
    m_view.allianceAreas().hideSameBoard(tile.cityIndex);

    // Such as "1_lt": whether the name stands here, and the sides on which the territory ends.
    auto border = fieldsIn<int, std::optional<std::string>>(tile.territoryDirection, "_");
    if (!border) return;
    auto& [bearsName, sides] = *border;
    bool isOwn = isOwnAlliance(tile.territoryAllianceId);
    if (bearsName == 1) drawTerritoryName(tile, isOwn);
    if (!sides) return;

    // One picture serves all four sides by mirroring: "1_lt" adds it twice, flipped sideways for
    // 'l' and unchanged for 't'.
    constexpr std::pair<char, Vec2> mirrorings[] = {{'l', {-1, 1}}, {'r', {1, -1}}, {'t', {1, 1}}, {'b', {-1, -1}}};
    auto* holder = Node::create();
    for (auto [side, scale] : mirrorings) {
        if (sides->find(side) == std::string::npos) continue;
        auto* line = CCLoadSprite::createSprite(isOwn ? "allianceLine_blue.png" : "allianceLine_red.png");
        line->setPosition(viewPointOf(tile));
        line->setScale(scale.x, scale.y);
        holder->addChild(line);
    }
    m_layers.m_allianceAreaNode->addChild(holder, 0, tile.cityIndex);
}

void TileDrawing::drawTerritoryName(const WorldCityInfo& tile, bool isOwn) {
    auto* label = MapPieces::territoryName(tile, nameWithAlliance(tile.territoryAbbr, tile.territoryName), isOwn);
    label->setVisible(false);
    m_layers.m_allianceAreaLabelNode->addChild(label, 0, tile.cityIndex);
}

/// False for the kinds that are nothing but a border.
bool TileDrawing::drawGround(const WorldCityInfo& tile) {
    auto* ground = m_layers.m_groundLayer;
    int x = int(tile.cityPos.x), y = int(tile.cityPos.y);
    switch (tile.cityType) {
        // Restoring undoes the built ground that an earlier occupant may have left here.
        case Ground:
        case FishingGround:
            if (ground) ground->restoreTile(x, y);
            return true;
        case PlayerCity:
        case OccupiedTile:
        case ResourcePoint:
        case Relic:
        case Village:
        case WelfareTown:
            // Beyond the edge the same ground repeats at once, but the next kingdom begins some tiles later: they don't match.
            if (ground && tile.serverId == player().currentServerId) ground->setTile(x, y, builtGround);
            return true;
        case WildMonster:
        case Throne:
        case ZodiacBuilding:
        case AllianceFortress:
        case ActivityBoss:
        case AllianceSuperMine:
        case AllianceTower:
        case AllianceWarehouse:
        case AllianceBanner:
        case Trebuchet: return true;
    }
    return false;
}

// On a map of 10 by 10 tiles, (0, 5) gets EdgeLight and EdgeBeyond, and the corner (0, 9) gets the
// two corner pieces as well. Maps that aren't normal get no pieces from beyond the edge.
void TileDrawing::drawEdgeLights(const WorldCityInfo& tile) {
    bool endsRow = tile.cityPos.x == 0 || int(tile.cityPos.x) == world().mapWidth - 1;
    bool endsColumn = tile.cityPos.y == 0 || int(tile.cityPos.y) == world().mapHeight - 1;
    if (!endsRow && !endsColumn) return;
    auto add = [&](BatchTagType light) { m_view.tileItems().addBatchItem(light, tile.cityIndex); };
    bool isCorner = endsRow && endsColumn;
    add(BatchTagType::EdgeLight);
    if (isCorner) add(BatchTagType::EdgeLightCorner);
    if (!world().isNormalMap()) return;
    if (isCorner) add(BatchTagType::EdgeBeyondCorner);
    add(BatchTagType::EdgeBeyond);
}

// Moves the tile to the newest end, so that each index is listed once. It is taken out before the
// trimming, which would otherwise release what createCity has just drawn. With 501 others listed,
// a new tile lets the oldest 101 go and makes 401.
void TileDrawing::noteDrawn(int index) {
    bool isFull = m_drawnCities.size() > mostDrawn;
    std::erase(m_drawnCities, index);
    for (; isFull && m_drawnCities.size() > drawnAfterTrimming; m_drawnCities.pop_front()) releaseTile(m_drawnCities.front());
    m_drawnCities.push_back(index);
}

/// Names the tile by its index alone: its record may be gone.
void TileDrawing::releaseTile(int index) {
    WorldCityInfo place;
    place.setCityIndex(index);
    m_view.tileItems().releaseCity(place);
}
