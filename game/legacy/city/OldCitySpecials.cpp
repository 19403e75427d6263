/*
 * Keeps the special buildings of the old city in one map by id, and the wall beside them.
 * Buildings enter the map through put and leave it through remove, so that map and scene stay in
 * step. News handlers then change what stands there: wasteland gets its open look or is cleared,
 * the ship changes state, the activity board appears. The handlers look a building up with find
 * first and do nothing for a ship or wasteland that is not there.
 */
#include "game/legacy/city/OldCitySpecials.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/events/News.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/streets/WallBuild.h"
#include "game/models/State.h"
#include "game/models/world/TileInfo.h"
#include "game/store/News.h"

using namespace engine;

OldCitySpecials::OldCitySpecials(ImperialScene& scene) : OldCityPart(scene) {
    observe(this, News::castleOpensMore, &OldCitySpecials::refreashTile);
    observe(this, News::groundOpened, &OldCitySpecials::unLockTile);
    observe(this, News::scoreEventCame, &OldCitySpecials::createActiveBd);
    observe(this, News::monthCardChanged, [this](const std::string&) { updateShipState("collect"); });
    // The pack counts only if it is in the month card list; other packs leave the ship as it is.
    observe(this, News::packsCame, [this](const std::string& packId) {
        if (state().monthCardList.contains(packId)) updateShipState("leave");
    });
}

OldCitySpecials::~OldCitySpecials() = default;

void OldCitySpecials::initBigTile() {
    for (auto& [id, tile] : city().bigTiles)
        if (tile.state == TileState::Locked && m_map.bigTileNodes.contains(tile.pos))
            put(id, m_map.bigTileNodes.at(tile.pos), m_map.treeBatch);
    put(SpeBuild::Flag, m_map.specialNodes.at(SpeBuild::Flag), m_map.treeBatch);
}

// Takes the old wall away first, so that a second call replaces the wall and does not stack
// another on it. The position is cut to whole numbers: 120.7 becomes 120.
void OldCitySpecials::buildWall() {
    removeWall();
    m_wall = WallBuild::create();
    Vec2 place = m_map.m_wallNode->getPosition();
    m_wall->setNamePos(int(place.x), int(place.y), m_map.effectLayer, m_map.wallBatch, m_map.wallTopBatch);
    m_map.m_wallNode->addChild(m_wall);
}

void OldCitySpecials::clearAll() {
    while (!m_speBuildsById.empty()) remove(m_speBuildsById.begin()->first);
    removeWall();
}

SpeBuild* OldCitySpecials::find(int id) const { return findObjectIn(m_speBuildsById, id); }

// The map yields the big tiles by ascending id, and ids found in specialNodes are held back for
// the second loop. That loop follows the order of slots, so the flag comes before the activity
// board whatever their ids are.
std::vector<SpeBuild*> OldCitySpecials::inOrderOfTaps() const {
    std::vector<SpeBuild*> buildings;
    for (auto& [id, building] : m_speBuildsById)
        if (!m_map.specialNodes.contains(id)) buildings.push_back(building);
    for (auto& slot : slots)
        if (auto* building = find(slot.id)) buildings.push_back(building);
    return buildings;
}

// Removes what stood under this id first, so an id never has two buildings in the scene.
void OldCitySpecials::put(int id, Node* place, SpriteBatch* batch) {
    remove(id);
    auto* building = SpeBuild::create(id);
    place->addChild(building);
    building->setNamePos(int(place->getPositionX()), int(place->getPositionY()), m_map.effectLayer, batch, place->getLocalZ());
    m_speBuildsById[id] = building;
}

void OldCitySpecials::remove(int id) {
    // The entry leaves the map before the building is told of its end, so find already returns
    // null during onBuildDelete. An unknown id gives an empty entry and changes nothing, which
    // lets put and unLockTile call this without a check.
    auto entry = m_speBuildsById.extract(id);
    if (entry.empty()) return;
    entry.mapped()->onBuildDelete();
    entry.mapped()->removeFromParent();
}

void OldCitySpecials::removeWall() {
    if (!m_wall) return;
    m_wall->onBuildDelete();
    m_wall->removeFromParent();
    m_wall = nullptr;
}

/// Gives wasteland its open look once the castle's level lets the player clear it.
void OldCitySpecials::refreashTile() {
    for (auto& [id, tile] : city().bigTiles) {
        auto* shown = find(id);
        // The parent is read before put removes the old building from it, so the new one lands on
        // the same node. The isOpen test keeps tiles that are open already from being rebuilt at
        // each call.
        if (shown && !shown->isOpen() && tile.state == TileState::Locked && tile.lv <= city().getMainCityLv())
            put(id, shown->getParent(), m_map.treeBatch);
    }
}

void OldCitySpecials::unLockTile(int id) {
    auto* wasteland = find(id);
    if (!wasteland) return;
    if (m_unlockTileId != id) remove(m_unlockTileId);  // one that is still being cleared would be forgotten
    // Remembered because onRemoveSpeBuild gets no id and removes the tile noted here.
    m_unlockTileId = id;
    wasteland->onPlayUnlock();
}

void OldCitySpecials::updateShipState(const std::string& state) {
    if (auto* ship = find(SpeBuild::Ship)) ship->updateShipState(state);
}

void OldCitySpecials::createActiveBd() {
    if (find(SpeBuild::ActivityBoard)) return;
    put(SpeBuild::ActivityBoard, m_map.specialNodes.at(SpeBuild::ActivityBoard), m_map.buildBatch);
    // Posted once the board is in the map, so an observer can find it.
    post(News::passersByMayTalk);
}
