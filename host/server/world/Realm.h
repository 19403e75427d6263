#pragma once

#include "host/server/world/Place.h"
#include "host/server/world/Tiles.h"

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

class PracticeServer;

namespace Refusal {
inline constexpr auto PlaceTaken = "world_place_taken";
}

/// The map of one kingdom as the practice server sees it. Make one for an answer, and do not keep it.
///
/// A place shows the first of: a lord's city, a player's village or an alliance's building, which follow from their own records;
/// what `put` has stored in `world("tiles")`; what follows from the seed.
class Realm {
public:
    using Tile = engine::Ref<engine::Dictionary>;

    /// The kingdom of the one who plays.
    explicit Realm(PracticeServer& server);
    Realm(PracticeServer& server, int kingdom) : m_server(server), m_kingdom(kingdom) {}

    /// The kingdom that a request names in its "serverId", else that of the one who plays.
    static Realm askedFor(PracticeServer& server, const engine::Dictionary& request);

    bool exists() const;
    int kingdom() const { return m_kingdom; }
    Place place(int index) const { return Place::of(m_kingdom, index); }
    /// The city of the one who plays.
    Place home() const;

    /// A copy of what covers a place, see `Tiles.h`; null for open ground.
    engine::Dictionary* at(Place place) const;
    engine::Dictionary* at(int index) const { return at(place(index)); }
    /// A copy of what has its main tile on a place; null when nothing has.
    engine::Dictionary* standingOn(Place place) const;
    /// All that a screen shows around a place.
    static std::vector<Place> windowAround(Place centre);
    static bool isInWindow(Place centre, Place place);

    /// Whether there is room for something so wide, when what has its main tile at the index `leaving` is gone.
    bool isFree(Place place, int width = 1, int leaving = 0) const;
    std::optional<Place> freePlaceNear(Place centre, int width = 1) const;
    /// Whether there is nothing but wild things, which give way to who has lived there before.
    bool isUnbuilt(Place place, int width) const;

    /// Stores a new or changed thing, for some hours after its holder has left. Cities, players' villages and alliances'
    /// buildings change in their own records instead.
    void put(int index, const engine::Dictionary& tile);
    /// Leaves open ground. What the seed has there grows again after a while.
    void remove(int index);
    /// Drops from the store what has had its time.
    static void sweep(PracticeServer& server);

private:
    engine::Dictionary* builtOn(Place place) const;
    engine::Dictionary* storedOn(Place place) const;
    const std::unordered_map<int, Tile>& settlements() const;

    PracticeServer& m_server;
    int m_kingdom;
    mutable std::optional<std::unordered_map<int, Tile>> m_settlements;  // by their main tile
    mutable engine::Ref<engine::Dictionary> m_stored;
};

/// Has an open map fetch its tiles again.
void refreshMap(PracticeServer& server);

/// Where marches and wars take part in the answers about the map: `server.part<RealmSteps>().window.push_back(…)`.
struct RealmSteps {
    using Dictionary = engine::Dictionary;

    /// Adds the marches around a place to "m" of the reply to "world.get".
    std::vector<std::function<void(PracticeServer&, Place centre, const Dictionary& request, engine::Array& marches)>> window;
    /// Adds to the reply to "world.get.detail" who gathers, explores or stands guard there.
    std::vector<std::function<void(PracticeServer&, const Dictionary& tile, Dictionary& detail)>> detail;
    /// The player's city or village has moved, or an alliance's building is gone, with a `to` beyond the map.
    std::vector<std::function<void(PracticeServer&, Place from, Place to)>> vacated;
};
