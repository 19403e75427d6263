/*
 * Tells what stands on each tile of a kingdom and where there is room. Three layers are asked in
 * turn: settlements of lords, tiles stored for a time in the world's "tiles", and landmarks; wild
 * things show only where none of these is in the way. A thing is filed under its main tile, and
 * `covering` finds it from the other tiles it takes up. `put` and `remove` change the stored
 * layer, whose entries run out by themselves.
 */
#include "host/server/world/Realm.h"

#include "game/base/LocalController.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Wilds.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr int64_t lifetime = 12 * ServerTime::hour, timeToRegrow = ServerTime::hour;
constexpr int halfWindowWidth = 28, halfWindowHeight = 14;  // in half tiles, a little more than the game clears
constexpr int closedRings = 10;                             // nobody settles this near to the throne

bool isOver(const Dictionary& tile) {
    // "rt" is in seconds while the clock runs in milliseconds. A tile with an "oid" is never over,
    // however old it is.
    return tile.has("rt") && tile.text("oid").empty() && tile.integer64("rt") * ServerTime::second < ServerTime::now();
}

int64_t secondAfter(int64_t milliseconds) { return (ServerTime::now() + milliseconds) / ServerTime::second; }

Dictionary* placed(Dictionary* tile, Place place) {
    if (tile) tile->set("i", place.index());
    return tile;
}

/// What covers a place, of the things that `standingOn` knows.
template <class Source>
Dictionary* covering(Place place, Source standingOn) {
    if (!place.isOnMap()) return nullptr;
    // The nine tiles in the middle of the kingdom all belong to what stands on the middle one.
    if (place.ring() <= 1) return standingOn(Place::middleOf(place.kingdom));
    // A thing two tiles wide reaches left and up from its main tile: from (10, 10) it covers (9,
    // 9) too, which finds it by looking one right and one down. Narrower neighbours are passed
    // over.
    for (Place main : {place, place.moved(1, 0), place.moved(0, 1), place.moved(1, 1)}) {
        auto* tile = standingOn(main);
        if (tile && (main == place || widthOf(typeOf(*tile)) == 2)) return tile;
    }
    return nullptr;
}

template <class Test>
bool holdsForAllTiles(Place main, int width, Test test) {
    for (int left = 0; left < width; ++left)
        for (int up = 0; up < width; ++up)
            if (!test(main.moved(-left, -up))) return false;
    return true;
}

}  // namespace

Realm::Realm(PracticeServer& server) : Realm(server, kingdomOf(*server.player())) {}

Realm Realm::askedFor(PracticeServer& server, const Dictionary& request) {
    return request.integer("serverId") > 0 ? Realm(server, request.integer("serverId")) : Realm(server);
}

bool Realm::exists() const { return groupFor("serverpos")->has(m_kingdom); }
Place Realm::home() const { return place(worldOf(m_server).integer("point")); }

Dictionary* Realm::at(Place place) const {
    return covering(place, [this](Place main) { return standingOn(main); });
}

Dictionary* Realm::standingOn(Place place) const {
    if (!place.isOnMap()) return nullptr;
    // The copy keeps the index that `placed` sets out of the stored record.
    if (auto* built = builtOn(place)) return placed(copyOf(*built), place);
    auto* wild = wildOn(place);
    if (!wild || storedOn(place)) return nullptr;
    // This asks `builtOn` and not `at`, which would come back to `standingOn` for the same tile
    // without end.
    auto isOpen = [this](Place tile) { return !covering(tile, [this](Place main) { return builtOn(main); }); };
    // A wild thing disappears as a whole when even one of its tiles is built on.
    return holdsForAllTiles(place, widthOf(typeOf(*wild)), isOpen) ? placed(wild, place) : nullptr;
}

std::vector<Place> Realm::windowAround(Place centre) {
    // This is 21, the farthest that a tile in the window can lie along one axis: 21 right and 7 up
    // gives a difference of 28 and a sum of 14, both just within the limits.
    constexpr int reach = (halfWindowWidth + halfWindowHeight) / 2;
    std::vector<Place> window;
    for (int down = -reach; down <= reach; ++down)
        for (int right = -reach; right <= reach; ++right)
            if (auto place = centre.moved(right, down); place.isOnMap() && isInWindow(centre, place)) window.push_back(place);
    return window;
}

// The window is a rectangle on the screen, where the map is turned by 45 degrees; so the sum and
// difference of the steps are limited, not the steps themselves.
bool Realm::isInWindow(Place centre, Place place) {
    int right = place.x - centre.x, down = place.y - centre.y;
    return std::abs(right - down) <= halfWindowWidth && std::abs(right + down) <= halfWindowHeight;
}

bool Realm::isFree(Place place, int width, int leaving) const {
    return holdsForAllTiles(place, width, [&](Place tile) {
        if (!tile.isOnMap() || tile.ring() < closedRings || isFishingWater(tile)) return false;
        auto* thing = at(tile);
        // "i" is at least 1 for a thing on the map, so the default `leaving` of 0 matches nothing.
        if (thing) return thing->integer("i") == leaving;
        // Landmarks are asked for directly, because bare ground stored over one hides it from `at`
        // while its place stays reserved. The test for the map is needed as `covering` also tries
        // tiles beyond the edge.
        return !covering(tile, [](Place main) { return main.isOnMap() ? landmarkOn(main) : nullptr; });  // a beaten boss returns
    });
}

std::optional<Place> Realm::freePlaceNear(Place centre, int width) const {
    constexpr int reach = 30;
    return findNear(centre, reach, [&](Place place) { return isFree(place, width); });
}

// Closed rings, water and wild things do not count here, and a tile off the map passes as unbuilt.
bool Realm::isUnbuilt(Place place, int width) const {
    return holdsForAllTiles(place, width,
                            [this](Place tile) { return !covering(tile, [this](Place main) { return builtOn(main); }); });
}

void Realm::put(int index, const Dictionary& tile) {
    auto* stored = copyOf(tile);
    // This replaces any "rt" that the tile came with: bare ground lasts one hour, everything else
    // twelve.
    stored->set("rt", secondAfter(typeOf(tile) == Ground ? timeToRegrow : lifetime));
    recordAt(m_server.world("tiles"), m_kingdom).set(index, stored);
}

// Bare ground is stored instead of deleting the entry; otherwise a wild thing or landmark would be
// back at once and not after an hour.
void Realm::remove(int index) { put(index, *newTile(Ground)); }

// Changes nothing that can be seen, since `storedOn` already passes over such tiles; it keeps the
// record from growing.
void Realm::sweep(PracticeServer& server) {
    for (auto& tiles : recordsIn(server.world("tiles")))
        for (auto& index : tiles->keys())
            if (isOver(*tiles->dictionary(index))) tiles->remove(index);
}

/// All but the wild things, which give way to these.
Dictionary* Realm::builtOn(Place place) const {
    if (!place.isOnMap()) return nullptr;
    if (auto found = settlements().find(place.index()); found != settlements().end()) return found->second;
    // Stored ground ends the search with null, so it hides a landmark below it as well.
    if (auto* stored = storedOn(place)) return typeOf(*stored) == Ground ? nullptr : stored;
    return landmarkOn(place);
}

Dictionary* Realm::storedOn(Place place) const {
    if (!m_stored) m_stored = &recordAt(m_server.world("tiles"), m_kingdom);
    auto* tile = m_stored->as<Dictionary>(place.index());
    return tile && !isOver(*tile) ? tile : nullptr;
}

const std::unordered_map<int, Realm::Tile>& Realm::settlements() const {
    // Read once and kept as long as this `Realm` lives. After a city or village has moved, a new
    // `Realm` is needed to see it.
    if (!m_settlements) m_settlements = settlementsOf(m_server, m_kingdom);
    return *m_settlements;
}

void refreshMap(PracticeServer& server) { server.push("world.refresh"); }
