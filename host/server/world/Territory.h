#pragma once

#include "host/server/world/Place.h"
#include "host/server/world/Tiles.h"

#include <string>
#include <vector>

class PracticeServer;

/// The buildings of the alliances in a kingdom, and the ground that they claim.
///
/// They stand in `world("territory")` with the keys that the game reads in the details of a tile: "uid", "type", "pointId",
/// "allianceId", "count", "stat", "curDef", "maxDef", "buildingSpd" (a second, since "startTime"), and by kind "flag", or
/// "resType" and the stock "tq". "oid" is the lord whose troops hold one. A warehouse has the "stores" of the members who are
/// made up.
class Territory {
public:
    using Building = engine::Ref<engine::Dictionary>;
    enum State { Rising, Unfinished, Manned, Empty, Damaged, Mending, Falling };
    static constexpr int garrisonSize = 200'000;

    Territory(PracticeServer& server, int kingdom);

    std::vector<Building> all() const;
    std::vector<Building> of(const std::string& allianceId, WorldCityType type) const;
    /// The building with this main tile; null for none.
    engine::Dictionary* on(int index) const;
    /// The fortress or banner whose ground a place is; null for free ground.
    engine::Dictionary* claimantOf(Place place) const;
    /// Whether a finished building claims a place for an alliance.
    bool isGroundOf(const std::string& allianceId, Place place) const;
    /// How many tiles wide the ground of a fortress or banner is; 0 for the other buildings.
    int rangeOf(const engine::Dictionary& building) const;
    static bool isFinished(const engine::Dictionary& building) { return building.integer("stat") > Unfinished; }
    /// A building's durability, with the work that has been done since its last change of state.
    static int64_t durabilityNow(const engine::Dictionary& building);

    // `found`, `setState` and `demolish` tell the game.
    /// Lays the foundations of a building that has "type", "pointId" and "allianceId". Troops must finish it.
    void found(engine::Dictionary& building);
    /// Books the work that was done by `time`, and goes on in another state. `marchUuid` is the player's march that works there.
    void setState(engine::Dictionary& building, State state, int64_t time, double speed = 0, const std::string& marchUuid = "");
    void demolish(engine::Dictionary& building);
    /// When the next of all building, mending and tearing down is done, in whatever kingdom. An emptied mine goes at once.
    static int64_t nextEndOfWork(PracticeServer& server);
    /// Ends the building, mending and tearing down that is done, and clears away the emptied mines.
    static void finishWork(PracticeServer& server);

    /// A building in the words of the list of points.
    static engine::Dictionary* tileOf(const engine::Dictionary& building);
    /// Claimed ground in the words of the list of points; null for free ground.
    engine::Dictionary* claimOn(Place place) const;
    /// A copy with the names of its alliance and its "owner", and with its speed by the millisecond.
    engine::Dictionary* describe(const engine::Dictionary& building) const;

private:
    /// Gives the alliance the ground that a building claims, or frees it again.
    void changeGround(const engine::Dictionary& building, int gained);
    void announce(const engine::Dictionary& building, const char* event);

    PracticeServer& m_server;
    int m_kingdom;
    engine::Array& m_buildings;
    struct Claim {
        Building building;
        Place centre;
        int range;
        bool covers(Place place) const;
    };
    const std::vector<Claim>& claims() const;
    mutable std::optional<std::vector<Claim>> m_claims;
};
