/*
 * Plays the arrival or departure of a city or village and brings the tiles up to date.
 * `doTeleport` works out the kind of move, writes the tiles at once and hands a picture to `play`.
 * A chain of timed actions on that picture then adds the particles, and `finishTeleport` clears up
 * and has the cities drawn. The picture's tag is the tile's index, which is how `isRunningAt`
 * knows of a running teleport. The actions hold this part by a bare pointer, so they must not
 * outlive it.
 */
#include "game/world/map/Teleports.h"

#include "engine/scene/Actions.h"
#include "game/common/Castles.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace engine::actions;
using enum WorldCityType;

namespace {

constexpr Vec2 hovering{0, 50};
constexpr float fadeSeconds = 0.25f, afterglowSeconds = 1.5f;

}  // namespace

void Teleports::doTeleport(WorldCityType kind, int index, const std::string& name) {
    auto* known = world().findTile(index);
    bool arrives = kind == PlayerCity || kind == ResourcePoint || kind == Village;
    // An arriving resource point counts as a village. For a departure the kind given does not
    // tell, so the tile itself is asked, before `storeTiles` writes to it; an unknown tile is
    // taken for a city.
    Move move{index, arrives, arrives ? kind != PlayerCity : known && known->cityType == Village};
    // A city covers further tiles besides its main one, while a village has just the one added
    // below.
    if (!move.isVillage) move.tiles = world().furtherTilesOf(PlayerCity, index);
    move.tiles.push_back(index);
    // Has to come before the picture is chosen: for an arriving village it raises the level to at
    // least 1, and the icon depends on that level.
    storeTiles(move, name);

    auto* picture = CCLoadSprite::createSprite(move.isVillage
                                                   ? CCCommonUtils::getVillageIconByLevel(world().tiles[index].resourceLevel)
                                                   : CCCommonUtils::getCityIconByLevel(world().playerTiles[name].level));
    picture->setPosition(placeOf(index) + (move.isVillage ? Vec2{} : WorldGeometry::toMiddleOfFour));
    play(move, picture);
}

void Teleports::play(const Move& move, Node* picture) {
    // One picture for each tile: a new teleport replaces the one still running there.
    m_layers.m_teleportNode->removeChildByTag(move.index);
    m_layers.m_teleportNode->addChild(picture, move.index, move.index);
    if (move.arrives) arrive(move, picture);
    else depart(move, picture);
}

bool Teleports::isRunningAt(int index) const { return m_layers.m_teleportNode->getChildByTag(index) != nullptr; }
void Teleports::clear() { m_layers.m_teleportNode->removeAllChildren(); }

void Teleports::storeTiles(const Move& move, const std::string& name) {
    for (int index : move.tiles) {
        auto& tile = world().tiles[index];
        tile.setInfo(index, shownKingdom());
        m_view.tileItems().releaseCity(tile);
        // On a departure the tile is only given its index and kingdom and loses its drawn city.
        if (!move.arrives) continue;
        tile.cityType = move.isVillage ? Village : PlayerCity;
        tile.kindCode = TileKindCode::City;
        tile.playerName = name;
        tile.allianceShortName = world().playerTiles[name].allianceShortName;
        if (move.isVillage) tile.resourceLevel = std::max(tile.resourceLevel, 1);
        else tile.parentCityIndex = tile.mainCityIndex = move.index;
    }
}

void Teleports::arrive(const Move& move, Node* picture) {
    Vec2 place = picture->getPosition();
    Vec2 ground = move.tiles.size() == 1 ? placeOf(move.index) : place;  // a tower is placed by its picture's corner
    // A village gets the first particle of the series, a city four. They share the batch tag that
    // `addCityMoveParticle` clears before it adds the next ones.
    addParticles("CityMoveUI_", 1, move.isVillage ? 1 : 4, ground, BatchTagType::CityMoveIn, move.index);
    // Waits unseen above its place for 2.5 seconds, fades in and sinks down within half a second,
    // and the landing particles follow at 3 seconds. The teleport ends after 4.5.
    picture->setPosition(place + hovering);
    picture->setOpacity(0);
    picture->runAction(
        sequence({delay(2.5f), fadeIn(fadeSeconds), moveTo(fadeSeconds, place), call([=, this] { addCityMoveParticle(move); }),
                  delay(afterglowSeconds), call([=, this] { finishTeleport(move); })}));
}

void Teleports::depart(const Move& move, Node* picture) {
    // The reverse of an arrival: particles first, then the picture rises while it fades.
    picture->runAction(sequence({delay(move.lingers), call([=, this] { addCityMoveParticle(move); }),
                                 parallel({fadeOut(fadeSeconds), moveBy(fadeSeconds, hovering)}), delay(afterglowSeconds),
                                 call([=, this] { finishTeleport(move); })}));
}

void Teleports::addParticles(std::string_view series, int first, int last, Vec2 place, BatchTagType kind, int index) {
    for (int number = first; number <= last; ++number)
        if (auto* particle = ParticleController::createParticle(fmt::format("{}{}", series, number), place))
            m_view.tileItems().addParticleToBatch(particle, getBatchTag(kind, index));
}

void Teleports::addCityMoveParticle(const Move& move) {
    auto kind = move.arrives ? BatchTagType::CityMoveIn : BatchTagType::CityMoveOut;
    m_view.tileItems().delBatchItem(kind, move.index);
    // An arrival shows numbers 4 to 6 of the series, a departure 0 to 6.
    addParticles("CityMove_", move.arrives ? 4 : 0, 6, placeOf(move.index), kind, move.index);
}

void Teleports::finishTeleport(const Move& move) {
    Move ended = move;  // the action that holds it ends with the picture
    m_layers.m_teleportNode->removeChildByTag(ended.index);
    m_view.tileItems().delBatchItem(ended.arrives ? BatchTagType::CityMoveIn : BatchTagType::CityMoveOut, ended.index);
    for (int index : ended.tiles)
        if (auto* tile = world().findTile(index)) m_view.createCity(*tile);
    if (ended.refetches) refetchMap();
}

Vec2 Teleports::placeOf(int index) const { return world().getViewPointOfTile(index, shownKingdom()); }
