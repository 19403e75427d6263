/*
 * Keeps the alliances' buildings of a kingdom and derives from them the claimed ground, the tiles
 * and the news for the game. No timer counts durability: `setState` stores a value, a speed and a
 * start, from which the value at a later time and the end of the work are computed. `finishWork`
 * acts on ends that have passed, and `nextEndOfWork` finds the next one. `found` and `demolish`
 * mirror each other in moving stores, changing the ground and announcing it. The claims are
 * cached, and `changeGround` drops them when a building comes or goes.
 */
#include "host/server/world/Territory.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/world/model/TileKinds.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"

using namespace engine;
using enum WorldCityType;

namespace {

// The range is a full width in tiles, so a fortress reaches 7 tiles to each side of its centre.
// The stock is what a new mine has in "tq".
constexpr int fortressRange = 15, stockOfMine = 5'000'000;

struct TerritoryTraits {
    const char* keys;  // how they begin in the list of points
    const char* pushes;
    int durability;
};

// The default serves the fortress and any type without a case of its own. Its key "t" is also how
// the other prefixes begin, so compare whole keys and not beginnings.
TerritoryTraits traitsOf(const Dictionary& building) {
    switch (WorldCityType(building.integer("type"))) {
        case AllianceSuperMine: return {"tr", "push.territory.resource.", 30'000};
        case AllianceTower: return {"tt", "push.territory.turret.", 20'000};
        case AllianceWarehouse: return {"tw", "push.territory.warehouse.", 30'000};
        case AllianceBanner: return {"tf", "push.territory.flag.", 5'000};
        default: return {"t", "push.territory.", 100'000};
    }
}

bool isA(const Dictionary& building, WorldCityType type) { return building.integer("type") == int(type); }

/// 1 while a building's durability grows, -1 while it shrinks. In a mine the state of falling means that it is being emptied.
int trendOf(const Dictionary& building) {
    int state = building.integer("stat");
    if (state == Territory::Rising || state == Territory::Mending) return 1;
    // For a mine that is being emptied the 0 keeps its durability still and makes `endOfWork` give
    // no end, so `finishWork` clears it away by its "tq" alone.
    return state == Territory::Falling && !isA(building, AllianceSuperMine) ? -1 : 0;
}

// Goes on from "curDef" at "startTime": with 1000 points and a speed of 50, after 20 seconds a
// rising building has 2000 and a falling one 0. The result stays between 0 and "maxDef".
int64_t durabilityAt(const Dictionary& building, int64_t time) {
    // A time before the start counts as no work done, rather than as work undone.
    double seconds = double(std::max<int64_t>(time - building.integer64("startTime"), 0)) / ServerTime::second;
    double points = building.number("curDef") + trendOf(building) * building.number("buildingSpd") * seconds;
    return int64_t(std::clamp(points, 0.0, building.number("maxDef")));
}

/// Moves what the made-up members have in a warehouse: when it is removed, that waits with their alliance for the next one.
void moveStores(Dictionary& from, Dictionary& to) {
    // Copies before it removes, so that the stores are not lost and end up with one holder only.
    update(to, *copyOf(from, {"stores"}));
    from.remove("stores");
}

// The key itself must be there, since `found` gives a "tq" to mines only and the other buildings
// must not pass for emptied ones.
bool isEmptiedMine(const Dictionary& building) { return building.has("tq") && building.integer64("tq") <= 0; }

/// Tells the player, who may have been away, which building of his alliance others have torn down.
void mailFall(PracticeServer& server, const Dictionary& building, Place place) {
    if (!ownAlliance(server) || building.text("allianceId") != ownAlliance(server)->text("uid")) return;
    auto name = building.text("name");
    if (name.empty()) name = AllianceTerritoryInfo::standardName(building.integer("type"), building.integer("count"));
    // While a building falls, "oid" is taken for the one who tears it down. If he is unknown, a
    // blank lord stands in and the mail is still sent.
    auto enemy = lordOf(server, building.text("oid")).value_or(Lord{});
    auto enemyName = nameWithAlliance(tagOf(server, enemy.allianceId), enemy.name);
    sendMail(server, noticeOf(textFor("mail_building_fallen", name),
                              textFor("mail_building_fallen_text", enemyName, name, placeText(place.point()))));
}

/// When the work on a building ends; 0 for never.
int64_t endOfWork(const Dictionary& building) {
    // The second check also keeps the division below from meeting a speed of 0.
    double speed = building.number("buildingSpd");
    if (trendOf(building) == 0 || speed <= 0) return 0;
    double left = trendOf(building) > 0 ? building.number("maxDef") - building.number("curDef") : building.number("curDef");
    // Rounds up to whole seconds, so that the work is complete at the end that is named: 4000
    // points at 300 a second take 13.3 seconds and are booked as 14. `durabilityAt` clamps the
    // surplus.
    return building.integer64("startTime") + int64_t(std::ceil(left / speed)) * ServerTime::second;
}

}  // namespace

// `m_buildings` refers to the kingdom's list in the world's store, so what is added or removed
// here changes the store at once.
Territory::Territory(PracticeServer& server, int kingdom)
    : m_server(server), m_kingdom(kingdom), m_buildings(listAt(server.world("territory"), kingdom)) {}

// Hands out a separate list whose references keep the records alive, which lets `finishWork`
// demolish buildings while it goes through them.
std::vector<Territory::Building> Territory::all() const { return recordsIn(m_buildings); }

// Includes buildings that are still unfinished; `found` relies on that to give no number twice.
std::vector<Territory::Building> Territory::of(const std::string& allianceId, WorldCityType type) const {
    auto buildings = all();
    std::erase_if(buildings, [&](auto& building) { return building->text("allianceId") != allianceId || !isA(*building, type); });
    return buildings;
}

Dictionary* Territory::on(int index) const { return findRecord(m_buildings, "pointId", index); }

// Where claims overlap, the first in the list wins, and `found` appends, so a later building takes
// no ground from an earlier one. Unfinished buildings claim too.
Dictionary* Territory::claimantOf(Place place) const {
    for (auto& claim : claims())
        if (claim.covers(place)) return claim.building;
    return nullptr;
}

// Looks at the one claimant only: if that is unfinished or another alliance's, the answer is false
// even where a second building of this alliance covers the place.
bool Territory::isGroundOf(const std::string& allianceId, Place place) const {
    auto* claimant = claimantOf(place);
    return claimant && isFinished(*claimant) && claimant->text("allianceId") == allianceId;
}

int Territory::rangeOf(const Dictionary& building) const {
    if (isA(building, AllianceBanner)) return m_server.settings().dictionary("alliance_territory")->integer("k13");
    return isA(building, AllianceFortress) ? fortressRange : 0;
}

int64_t Territory::durabilityNow(const Dictionary& building) { return durabilityAt(building, ServerTime::now()); }

void Territory::found(Dictionary& building) {
    if (building.text("uid").empty()) building.set("uid", m_server.newId("territory"));
    // Asked before the building joins the list, so that it does not count itself among the others.
    auto others = of(building.text("allianceId"), WorldCityType(building.integer("type")));
    // Takes the lowest number that is free, which fills gaps: with 1 and 3 in use, the new one
    // becomes 2.
    int number = 1;
    while (std::ranges::any_of(others, [&](auto& other) { return other->integer("count") == number; })) ++number;
    building.set("count", number);
    update(building, *recordOf({{"stat", int(Unfinished)}, {"curDef", 0}, {"maxDef", traitsOf(building).durability}}));
    if (isA(building, AllianceSuperMine)) building.set("tq", stockOfMine);
    auto* alliance = allianceOf(m_server, building.text("allianceId"));
    // A new warehouse takes over the stores that `demolish` left with the alliance.
    if (alliance && isA(building, AllianceWarehouse)) moveStores(*alliance, building);
    m_buildings.add(&building);
    // Must come before the news, because `announce` reads the "territoryNum" that changes here.
    changeGround(building, 1);
    announce(building, "create");
}

void Territory::setState(Dictionary& building, State state, int64_t time, double speed, const std::string& marchUuid) {
    // Has to come first: the work so far is reckoned with the old state, speed and start, which
    // the next line overwrites. A building that rose from 0 at 100 a second for 30 seconds is
    // booked with 3000.
    building.set("curDef", durabilityAt(building, time));
    update(building, *recordOf({{"stat", int(state)}, {"buildingSpd", speed}, {"startTime", time}}));
    // Reads the new values, so it must follow them. Without speed it becomes 0, which the methods
    // below take as no work going on.
    building.set("updateTime", endOfWork(building));
    // Without a march the previous "ownMarch" stays, and the news below still carries it.
    if (!marchUuid.empty()) building.set("ownMarch", marchUuid);

    auto* news = describe(building);
    news->set("uuid", building.object("ownMarch"));
    m_server.push(std::string(traitsOf(building).pushes) + "update", news);
}

void Territory::demolish(Dictionary& building) {
    // Holds the record while it leaves the list, since the lines below still read it.
    Building kept = &building;
    // Runs for every type, though only a warehouse gets stores in `found`.
    if (auto* alliance = allianceOf(m_server, building.text("allianceId"))) moveStores(building, *alliance);
    m_buildings.remove(&building);
    changeGround(building, -1);
    announce(building, "cancel");
    auto place = Place::of(m_kingdom, building.integer("pointId"));
    // Comes last, so that the steps find the building gone from the list and its ground free.
    for (auto& step : m_server.part<RealmSteps>().vacated) step(m_server, place, Place{m_kingdom});
}

int64_t Territory::nextEndOfWork(PracticeServer& server) {
    int64_t next = ServerTime::never;
    for (auto& kingdom : server.world("territory").keys())
        for (auto& building : Territory(server, intOf(kingdom)).all()) {
            // A time of 0 has passed already, so the emptied mine is due at once, and no other
            // building can be due earlier.
            if (isEmptiedMine(*building)) return 0;
            // An "updateTime" of 0 means no end and must stay out of the minimum, or idle
            // buildings would seem due. With nothing at work the result is `ServerTime::never`.
            if (int64_t ends = building->integer64("updateTime"); ends > 0) next = std::min(next, ends);
        }
    return next;
}

void Territory::finishWork(PracticeServer& server) {
    for (auto& kingdom : server.world("territory").keys()) {
        Territory territory(server, intOf(kingdom));
        for (auto& building : territory.all()) {
            if (isEmptiedMine(*building)) {
                territory.demolish(*building);
                continue;
            }
            int64_t ends = building->integer64("updateTime");
            if (ends == 0 || ends > ServerTime::now()) continue;
            if (trendOf(*building) < 0) {
                // The mail names the place and the enemy from the record, so it is written before
                // the building is demolished.
                mailFall(server, *building, Place::of(territory.m_kingdom, building->integer("pointId")));
                territory.demolish(*building);
            } else {
                // Books by the moment when the work ended, not by now, so a late call gives the
                // same record. The speed falls back to 0, which clears "updateTime" and keeps the
                // building from being finished again.
                territory.setState(*building, building->text("oid").empty() ? Empty : Manned, ends);
            }
        }
    }
}

Dictionary* Territory::tileOf(const Dictionary& building) {
    auto* tile = copyOf(building, {"oid"});
    std::string keys = traitsOf(building).keys;
    tile->set("t", building.integer("type"));
    tile->set("taid", building.text("allianceId"));
    // The prefix depends on the type: the "uid" of a tower becomes "ttuid", that of a banner
    // "tfuid" and that of a fortress "tuid".
    tile->set(keys + "uid", building.text("uid"));
    tile->set(keys + "stat", building.integer("stat"));
    // This is the durability at the start of the present state, which belongs with the start time
    // below; it is not the value of `durabilityNow`.
    tile->set(keys + "def", building.integer("curDef"));
    tile->set(keys + "defmax", building.integer("maxDef"));
    tile->set(keys + "stime", building.integer64("startTime") / ServerTime::second);
    tile->set(keys + "utime", building.integer64("updateTime") / ServerTime::second);
    tile->set(isA(building, AllianceTower) ? "ttcount" : "tcount", building.integer("count"));
    if (isStronghold(WorldCityType(building.integer("type"))))
        tile->set("tnickname", AllianceTerritoryInfo::standardName(building.integer("type"), building.integer("count")));
    tile->set("tres", building.object("resType"));
    tile->set("tflag", building.object("flag"));
    return tile;
}

// Also null when the claimant's alliance no longer exists.
Dictionary* Territory::claimOn(Place place) const {
    auto* claimant = claimantOf(place);
    auto* alliance = claimant ? allianceOf(m_server, claimant->text("allianceId")) : nullptr;
    if (!alliance) return nullptr;

    std::string border;
    // A side gets a border where the neighbour is free or another alliance's. Grounds of one
    // alliance that touch therefore merge without a line between them.
    auto addSide = [&](char side, Place neighbour) {
        auto* other = claimantOf(neighbour);
        if (!other || other->text("allianceId") != alliance->text("uid")) border += side;
    };
    addSide('l', place.moved(-1, 0));
    addSide('r', place.moved(1, 0));
    addSide('t', place.moved(0, -1));
    addSide('b', place.moved(0, 1));
    bool isCentre = claimant->integer("pointId") == place.index();
    // This makes the first character of "tdirection", and the borders follow: a tile at the left
    // and upper edge has "0_lt", a fortress's centre without borders has "1".
    bool bearsName = isCentre && isA(*claimant, AllianceFortress);
    auto* claim = recordOf({{"taid", alliance->text("uid")},
                            {"tid", claimant->integer("pointId")},
                            {"tactive", int(isFinished(*claimant))},
                            {"tname", alliance->text("alliancename")},
                            {"tabbr", alliance->text("abbr")},
                            {"ticon", alliance->text("icon")},
                            {"tlv", alliance->integer("allianceLevel")},
                            {"tdirection", (bearsName ? "1" : "0") + (border.empty() ? "" : "_" + border)}});
    // The width is told on the centre tile only, under "trange" for a fortress and "frange" for a
    // banner.
    if (isCentre) claim->set(bearsName ? "trange" : "frange", rangeOf(*claimant));
    if (isCentre) claim->set("tfrt", int(isFinished(*claimant)));
    return claim;
}

Dictionary* Territory::describe(const Dictionary& building) const {
    auto* told = copyOf(building);
    // Both keys get the same converted speed, which replaces the one by the second in the copy;
    // the record keeps its own.
    for (auto* key : {"speed", "buildingSpd"}) told->set(key, building.number("buildingSpd") / ServerTime::second);
    // These stay in the record but are not told to the game.
    for (auto* secret : {"victims", "stores"}) told->remove(secret);
    if (auto* alliance = allianceOf(m_server, building.text("allianceId"))) {
        told->set("allianceName", alliance->text("alliancename"));
        told->set("allianceAbbr", alliance->text("abbr"));
    }
    if (auto holder = lordOf(m_server, building.text("oid"))) told->set("owner", describeLord(m_server, *holder));
    return told;
}

// Drops the cached claims, which would otherwise still hold a demolished building or lack a new
// one. "territoryNum" counts the buildings that claim ground, not their tiles, and other types
// leave it alone.
void Territory::changeGround(const Dictionary& building, int gained) {
    m_claims.reset();
    auto* alliance = allianceOf(m_server, building.text("allianceId"));
    if (alliance && rangeOf(building) > 0) addTo(*alliance, "territoryNum", gained);
}

// Here "uid" is the alliance's id, as is "aaid", and not the building's own as in its record.
void Territory::announce(const Dictionary& building, const char* event) {
    auto* news = recordOf({{"tid", building.integer("pointId")},
                           {"pointId", building.integer("pointId")},
                           {"range", rangeOf(building)},
                           {"aaid", building.text("allianceId")},
                           {"uid", building.text("allianceId")},
                           {"type", building.integer("resType")},
                           {"ttcount", building.integer("count")},
                           {"tflag", building.text("flag")}});
    auto* alliance = allianceOf(m_server, building.text("allianceId"));
    if (alliance && rangeOf(building) > 0) news->set("tnum", alliance->integer("territoryNum"));
    m_server.push(std::string(traitsOf(building).pushes) + event, news);
}

/// An even number of tiles has one more before the centre than behind it.
bool Territory::Claim::covers(Place place) const {
    // Splits the width around the centre: 15 allows steps from -7 to 7, and 4 allows -2 to 1.
    auto isWithin = [this](int steps) { return steps >= -(range / 2) && steps < range - range / 2; };
    return isWithin(place.x - centre.x) && isWithin(place.y - centre.y);
}

// Gathers the claims on first use and keeps them until `changeGround` resets them, so do not hold
// the returned reference across `found` or `demolish`. An empty list counts as gathered.
const std::vector<Territory::Claim>& Territory::claims() const {
    if (m_claims) return *m_claims;
    m_claims.emplace();
    for (auto& building : all())
        if (int range = rangeOf(*building); range > 0)
            m_claims->push_back({building, Place::of(m_kingdom, building->integer("pointId")), range});
    return *m_claims;
}
