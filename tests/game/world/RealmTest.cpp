/*
 * Puts world-map orders to a practice server and checks both its replies and what then stands on
 * the map. A test usually sends a command through ask or askAt, then reads the tile, purse or
 * alliance from the server's own records to see that the reply told the truth. Where a state would
 * take long to reach, the test writes it straight into those records or lets time pass with wait.
 * Steps within a test build on one another: items get used up, cities stay where they were moved,
 * and ranks last until the end.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/items/Bag.h"
#include "game/texts/world/Realm.h"
#include "host/answers/world/Rulers.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/Players.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/TestTables.h"
#include "tests/game/world/AskingServer.h"
#include "tests/game/world/Places.h"

#include <set>

using namespace engine;
using namespace Tiles;
using enum WorldCityType;
using testing::IsSupersetOf;

namespace {

// The small helpers here make a new view of the server at each call, so a test that moves the
// player to another kingdom can go on using them.
struct RealmTest : AskingServer {
    // The keys follow a comma in the request, so an empty text would leave that comma hanging. The
    // default of index 0 keeps the request well formed for orders that need nothing but a point.
    Ref<Dictionary> askAt(const std::string& command, Place place, std::string_view keys = R"("index": 0)") {
        return ask(command, fmt::format(R"("point": {}, {})", place.index(), keys));
    }
    std::string pointsAround(Place place) {
        return ask("world.get", fmt::format(R"("x": {}, "y": {}, "serverId": {})", place.x, place.y, place.kingdom))
            ->text("points");
    }
    // The reply carries its tiles as JSON text inside a field, so they are parsed a second time
    // here. The text must hold a list, because the cast is followed without a test.
    std::vector<Ref<Dictionary>> tilesAround(Place place) {
        return recordsIn(*dynamic_cast<Array*>(parseJson(pointsAround(place))));
    }

    /// The War of Kingdoms is on, and no march keeps the player from it.
    void openKingdomWar() {
        // A start 100 hours back counts as a war under way. Call this before ckf.access, which the
        // tests expect to succeed only after it.
        server.world("calendar").set("begins", ServerTime::now() - 100 * ServerTime::hour);
        server.player()->dictionary("world")->array("m")->clear();
    }

    Realm realm() { return Realm(server); }
    // Fixed to kingdom 1. Tests about land elsewhere make their own Territory with that kingdom's
    // number.
    Territory territory() { return {server, 1}; }
    // A place without a record counts as Ground, so this can be asked of empty tiles too.
    WorldCityType typeAt(Place place) { return realm().at(place) ? typeOf(*realm().at(place)) : Ground; }
    // Looks in kingdom 1 alone and takes for granted that a place is found. The width is the side
    // of the square that must be free: 2 suits a city, while villages and towers are asked for
    // with 1.
    Place freeNear(int x, int y, int width = 2) { return *realm().freePlaceNear({1, x, y}, width); }

    // Made once with the fixture, yet it is read after changePlayer in one test, which expects it
    // to show the stores of the player who is then current.
    ServerCity city{server};
};

// Six views are read tile by tile with the game's own reader, and the kind it finds must be the
// one the server means. The squares that the tiles cover are then laid out to see that no two
// share a place.
TEST_F(RealmTest, TheGameReadsEveryKindOfTileAndNoneOverlap) {
    std::set<WorldCityType> kinds;
    for (Place centre :
         {realm().home(), Place{1, 566, 628}, Place{1, 570, 646}, Place{1, 600, 600}, placeOfPalace(1, 3), Place{2, 0, 1200}}) {
        // Starts empty for each view, because neighbouring views may show the same tile and that
        // is no overlap.
        std::set<int> covered;
        for (auto& point : tilesAround(centre)) {
            WorldCityInfo tile;
            tile.setInfo(point, false, centre.kingdom);
            EXPECT_EQ(tile.cityType, typeOf(*point)) << writeJson(point);
            kinds.insert(tile.cityType);
            // A tile spreads from its index towards smaller x and y. At width 2 and shift 0, parts
            // 0 to 3 lie at (0, 0), (-1, 0), (0, -1) and (-1, -1). The throne's index is not at
            // its corner, so its square is moved by one in both directions.
            int width = widthOf(tile.cityType), shift = tile.cityType == Throne ? 1 : 0;
            for (int part = 0; part < width * width; ++part) {
                Place place = realm().place(tile.cityIndex).moved(shift - part % width, shift - part / width);
                // insert reports false for a place that is already covered, which is how an
                // overlap shows. The map's edge is tested first, so an index is not taken from a
                // place outside it.
                EXPECT_TRUE(place.isOnMap() && covered.insert(place.index()).second) << writeJson(point);
            }
        }
    }
    // Further kinds may turn up in the views, but these must have been met at least once. A kind
    // added to the map needs a view that shows it before it can be listed here.
    EXPECT_THAT(kinds, IsSupersetOf({PlayerCity, OccupiedTile, ResourcePoint, Relic, WildMonster, Throne, ZodiacBuilding,
                                     AllianceFortress, ActivityBoss, AllianceSuperMine, AllianceTower, AllianceWarehouse,
                                     AllianceBanner, Village, Trebuchet, WelfareTown}));
    EXPECT_EQ(world().playerTiles["Rowena"].cityIndex, realm().home().index());
    EXPECT_EQ(world().playerTiles["Rowena"].relation, Relation::Own);
    EXPECT_EQ(world().playerTiles["Baldur"].relation, Relation::Other);
}

// A city fills four places: its own point and those one step back in x, in y and in both. If two
// lords stood too close, one of the shared places would name the wrong owner.
TEST_F(RealmTest, EveryLordHasHisCityToHimself) {
    auto map = realm();
    for (auto& lord : allLords(server))
        for (Place place : {map.place(lord.point), map.place(lord.point).moved(-1, 0), map.place(lord.point).moved(0, -1),
                            map.place(lord.point).moved(-1, -1)})
            EXPECT_EQ(map.at(place)->text("oid"), lord.uid) << place.x << ", " << place.y;
}

TEST_F(RealmTest, TheWildsAreTheSameEachTimeAndGrowAgain) {
    // The same view must read the same twice, character for character, while the same coordinates
    // in kingdom 2 must give something else.
    auto first = pointsAround({1, 100, 100});
    EXPECT_EQ(pointsAround({1, 100, 100}), first);
    EXPECT_NE(pointsAround({2, 100, 100}), first);
    EXPECT_TRUE(ask("world.get", R"("x": 5, "y": 5, "serverId": 9)")->has("errorCode"));

    Place monster = realm().place(ask("world.search.point", R"("type": 0, "level": 7)")->integer("worldPoint"));
    EXPECT_EQ(rowFor(realm().at(monster)->text("t1"))->integer("level"), 7);
    EXPECT_EQ(askAt("world.get.detail", monster)->integer("mchp"), 100);
    realm().remove(monster.index());
    EXPECT_TRUE(askAt("world.get.detail", monster)->has("errorCode"));
    // Until then the removed monster's place answers with an error. The wait is 3602 seconds, two
    // more than an hour, after which a monster stands there again.
    wait(3602);
    EXPECT_EQ(typeAt(monster), WildMonster);
}

TEST_F(RealmTest, SearchesFindTheirKindUpToItsHighestLevel) {
    // Kinds 0 and 1 are both answered with wild monsters, though they are asked for with different
    // levels. The answer is an index, so the tile found there is looked up to see that it is of
    // the right type.
    for (auto [kind, level, type] : {std::tuple(0, 30, WildMonster), {1, 8, WildMonster}, {2, 1, Relic}, {3, 8, ResourcePoint}}) {
        int found = ask("world.search.point", fmt::format(R"("type": {}, "level": {})", kind, level))->integer("worldPoint");
        EXPECT_EQ(typeAt(realm().place(found)), type) << kind;
    }
    // Fishing water is told by the place itself and not by the type of a tile, so this kind is
    // checked outside the loop.
    EXPECT_TRUE(isFishingWater(realm().place(ask("world.search.point", R"("type": 4)")->integer("worldPoint"))));
    EXPECT_EQ(ask("monster.find")->array("monsters")->size(), 5u);
    // The name is given in small letters and still finds five lords. The second page comes back
    // empty, not as an error.
    EXPECT_EQ(ask("world.search.user", R"("name": "osmund", "page": 1)")->array("list")->size(), 5u);
    EXPECT_TRUE(ask("world.search.user", R"("name": "osmund", "page": 2)")->array("list")->empty());
    EXPECT_EQ(ask("world.al.leader.pt")->integer("pointId"), lordOf(server, osmund)->point);
}

TEST_F(RealmTest, ACityMovesOnlyToFreeGroundAndPaysOnce) {
    const auto* item = R"("itemUUid": "item_200002")";
    Place home = realm().home(), far = freeNear(300, 300);
    // All these are asked with the scroll that later succeeds, so a refusal that used it up would
    // show below. The place at x 0 fails because a city also needs the column to its left, and the
    // last one is free but lies beside the Wolves' fortress.
    for (Place bad : {home, Place{1, 557, 636}, Place{1, 604, 600}, Place{1, 0, 7}, freeNear(588, 660)})
        EXPECT_EQ(askAt("world.mv", bad, item)->text("errorCode"), Refusal::PlaceTaken) << bad.x << ", " << bad.y;
    EXPECT_EQ(askAt("world.mv", far, R"("itemUUid": "item_200201")")->text("errorCode"), Refusal::NoItems);

    EXPECT_EQ(askAt("world.mv", far, item)->integer("point"), far.index());
    EXPECT_EQ(told.at("push.world.mv")->integer("i"), far.index());
    // The far corner of the city's square is looked at, to see that the whole city was put down
    // and not just its index.
    EXPECT_EQ(typeAt(far.moved(-1, -1)), PlayerCity);
    EXPECT_NE(typeAt(home), PlayerCity);
    // The ground is free, so the refusal is about the scroll: the move above used the last one.
    EXPECT_EQ(askAt("world.mv", freeNear(320, 300), item)->text("errorCode"), Refusal::NoItems);

    int64_t gold = city.gold();
    Place meadow = freeNear(310, 300, 1);
    // Index 1 means the first village and not the city, which is why one free tile is enough. The
    // village moves for 900 gold, and the city must still be at its place afterwards.
    EXPECT_EQ(askAt("world.mv.gold", meadow, R"("index": 1)")->integer("remainGold"), gold - 900);
    EXPECT_EQ(realm().at(meadow)->text("oid"), server.uid());
    EXPECT_EQ(realm().home(), far);

    EXPECT_EQ(askAt("winpoints.use", freeNear(340, 300), R"("skillId": "610002")")->integer("remainPoints"), 60);
    EXPECT_TRUE(askAt("winpoints.use", far, R"("skillId": "610002")")->has("errorCode"));

    server.player()->dictionary("world")->array("m")->clear();  // nobody moves at random while troops are out
    // Point 0 leaves the choice of place to the server. The reply must name the place where the
    // city then really stands.
    int anywhere = ask("world.mv", R"("point": 0, "itemUUid": "item_200001")")->integer("point");
    EXPECT_EQ(realm().home().index(), anywhere);
}

TEST_F(RealmTest, ARefusalSaysWhatItIsAboutAndTheGold) {
    takeRank(server, AllianceRank::Leader);
    Place home = realm().home(), meadow = freeNear(300, 300);
    // A refusal must repeat the place it is about under the name that the order's answer uses. For
    // world.use that is pointId, although the question itself says point.
    for (auto [order, place, key] : {std::tuple("world.mv", home, "point"),
                                     {"territory.create", home, "point"},
                                     {"world.scout.detail", meadow, "point"},
                                     {"world.favo.add", meadow, "point"},
                                     {"world.use", home, "pointId"},
                                     {"world.get.detail", meadow, "point"}}) {
        auto refusal = askAt(order, place);
        EXPECT_TRUE(refusal->has("errorCode")) << order;
        EXPECT_EQ(refusal->integer(key), place.index()) << order;
    }
    EXPECT_EQ(ask("world.village.detect", R"("villageId": 7)")->integer("point"), 7);
    EXPECT_EQ(ask("world.get.march", R"("uuid": "march_gone")")->text("uuid"), "march_gone");
    // There is no kingdom 9, but the answer still repeats the view and carries an empty list as
    // text, so a reader that parses the points finds a list.
    auto noTiles = ask("world.get", R"("x": 5, "y": 6, "serverId": 9, "timeStamp": 7)");
    EXPECT_EQ(writeJson(copyOf(*noTiles, {"x", "y", "timeStamp", "points"})), R"({"x":5,"y":6,"timeStamp":7,"points":"[]"})");

    // One coin is left, too little for the move, and the refusal must tell that sum. It comes as
    // text, not as a number.
    city.takeGold(city.gold() - 1);
    EXPECT_EQ(askAt("world.mv.gold", meadow)->text("gold"), "1");
}

TEST_F(RealmTest, OnTheMapAndInHisProfileALordWearsHisOfficeAndTheSignOfHisPalace) {
    constexpr int masterBuilder = 216005;
    for (auto& uid : {std::string(leofric), server.uid()}) {
        appoint(server, masterBuilder, uid);
        // Each palace has its own list of rulers, and the newest goes to the front. The lord is
        // put at the head of both 7 and 4, with the entry for 4 three seconds later, and the sign
        // expected below is that of 4.
        for (int palace : {7, 4})
            listAt(chronicleOf(server, Seat(palace).place), "rulers")
                .insert(0, recordOf({{"uid", uid}, {"time", ServerTime::now() - palace}}));
        auto city = Place::of(1, lordOf(server, uid)->point);
        auto tiles = tilesAround(city);
        auto tile = std::ranges::find(tiles, city.index(), [](auto& tile) { return tile->integer("i"); });
        // The iterator is followed in the next loop, so the test must stop here if the city is
        // missing from its own view.
        ASSERT_NE(tile, tiles.end());
        for (auto& titles : {*tile, ask("get.user.info", fmt::format(R"("uid": "{}")", uid))}) {
            EXPECT_EQ(titles->text("officer"), "216005") << uid;
            EXPECT_EQ(titles->text("guardian"), "90004") << uid;
        }
    }
    // The office went to the player in the second round, which must take it from the first holder.
    EXPECT_EQ(officeOf(server, leofric), 0);
    EXPECT_EQ(server.logInData()->dictionary("user")->text("officer"), "216005");
}

TEST_F(RealmTest, WhoComesHomeFromAWarOfKingdomsFindsAllWhereItStood) {
    openKingdomWar();
    // Read anew at each use, because the village's place changes on entering, on moving and on
    // leaving.
    auto village = [this] { return villagesOf(*server.player()).at(0)->integer("worldPointId"); };
    int city = realm().home().index();

    ASSERT_FALSE(ask("ckf.access")->has("errorCode"));
    EXPECT_NE(ask("kingdom.officers", R"("serverId": 2)")->text("kingdomName"), "");
    EXPECT_EQ(ask("al.point.find", R"("op": 0)")->integer("targetPoint"), 0) << "the leader has stayed at home";
    // Entering has put the village on the map abroad as well, where it must belong to the player.
    EXPECT_EQ(realm().at(village())->text("oid"), server.uid());
    Place meadow = *realm().freePlaceNear({2, 300, 300});
    EXPECT_FALSE(askAt("world.mv.gold", meadow, R"("index": 1)")->has("errorCode"));
    EXPECT_EQ(village(), meadow.index());

    EXPECT_FALSE(ask("ckf.leave")->has("errorCode"));
    // The city's place was noted before the war. The village was moved while abroad, and still
    // both must be back where they stood at home.
    EXPECT_EQ(realm().home().index(), city);
    EXPECT_EQ(village(), ownVillage);
}

TEST_F(RealmTest, AnAllianceBuildsAtHomeWhereverItsOfficerFights) {
    takeRank(server, AllianceRank::Leader);
    openKingdomWar();
    // Noted before entering the war, so that the flags counted from abroad can be compared with
    // it.
    auto atHome = ask("territory.check");
    ASSERT_FALSE(ask("ckf.access")->has("errorCode"));
    int64_t funds = ownAlliance(server)->integer64("alliancepoint");
    Place abroad = *Realm(server, 2).freePlaceNear({2, 300, 300}, 2);
    // The player leads his alliance, so rank is no reason for these refusals; being at war abroad
    // is. The funds are compared afterwards, since a refused order must not have taken its price.
    for (auto* order : {"territory.create", "boss.put", "leader.rally.point", "monster.siege.start"})
        EXPECT_EQ(askAt(order, abroad)->text("errorCode"), Text::notDuringKingdomWar) << order;
    EXPECT_EQ(ownAlliance(server)->integer64("alliancepoint"), funds);
    auto seen = ask("territory.check");
    EXPECT_EQ(seen->array("territory")->dictionary(0)->integer("pointId"), fortress);
    EXPECT_EQ(seen->integer("flagnum"), atHome->integer("flagnum"));
}

TEST_F(RealmTest, ANewWarehouseHasWhatEachMemberHadInTheLast) {
    takeRank(server, AllianceRank::Leader);
    bringAlong(server, newcomer);
    // The newcomer's 700 food is written straight into what is kept for him, so there is a second
    // member whose store can be followed.
    server.players().keptOf(newcomer, "warehouse").set(+Resource::Food, 700);
    // Stores are gathered by the member's name, so the comparison does not hang on the order in
    // which members are listed.
    auto storesAt = [this](int index) {
        std::map<std::string, int64_t> stores;
        for (auto& member : recordsIn(*ask("territory.detail", fmt::format(R"("point": {})", index))->array("resourceList")))
            stores[member->text("name")] = member->integer64("food");
        return stores;
    };
    auto before = storesAt(warehouse);
    EXPECT_THAT(before,
                IsSupersetOf({std::pair<const std::string, int64_t>("Osmund", 95'000), {lordOf(server, newcomer)->name, 700}}));
    // The old warehouse is taken down before the new one is asked for. Between the two no
    // warehouse stands, so the stores must be kept apart from the building.
    EXPECT_FALSE(askAt("territory.warehouse.cancel", realm().place(warehouse))->has("errorCode"));
    Place next = freeNear(553, 640);
    EXPECT_FALSE(askAt("territory.warehouse.create", next)->has("errorCode"));
    EXPECT_EQ(storesAt(next.index()), before);
}

TEST_F(RealmTest, AVillageKeepsItsNumberWhenAnotherIsLost) {
    // The one village is given the second number, as if the first had been lost. Index 1 must then
    // find nothing, and index 2 must move this village.
    villagesOf(*server.player()).at(0)->set("pos", FunBuildInfo::firstVillagePos + 1);
    Place meadow = freeNear(310, 300, 1);
    EXPECT_EQ(askAt("world.mv.gold", meadow, R"("index": 1)")->text("errorCode"), Refusal::BuildingMissing);
    EXPECT_FALSE(askAt("world.mv.gold", meadow, R"("index": 2)")->has("errorCode"));
    EXPECT_EQ(typeAt(meadow), Village);
}

TEST_F(RealmTest, AnEmigrantFightsForHisNewKingdom) {
    constexpr int adopted = 2;
    openKingdomWar();
    server.player()->dictionary("user")->set("serverId", adopted);
    // The zones show the way there and back: entering leads him to kingdom 1, his enemy now, and
    // leaving brings him home to 2. The ranking must count his new kingdom in both cases.
    for (auto [command, zone] : {std::pair("ckf.access", "ZEM1"), {"ckf.leave", "ZEM2"}}) {
        EXPECT_EQ(ask(command)->dictionary("serverInfo")->text("zone"), zone);
        auto* ranks = ask("ckf.get.top.info", R"("type": "kingdom")")->array("list")->dictionary(0)->array("roundList");
        EXPECT_TRUE(findRecord(*ranks, "serverId", adopted));
    }
}

TEST_F(RealmTest, NoKingdomLeadsBeforeTheirWarBegins) {
    // With the start set to this very moment there is no standing yet. The rank is 0, and the list
    // is left out of the answer altogether.
    server.world("calendar").set("begins", ServerTime::now());
    EXPECT_EQ(ask("ckf.get.score")->integer("kingdomRank"), 0);
    EXPECT_FALSE(ask("ckf.get.top.info", R"("type": "kingdom")")->has("list"));
}

TEST_F(RealmTest, OnlyAYoungCastleEmigrates) {
    Place abroad = *Realm(server, 3).freePlaceNear({3, 200, 200}, 2);
    // Asked first as the player with the grown castle, so the refusal is about its size. The
    // newcomer below makes the same journey and is let through.
    EXPECT_EQ(askAt("cross.world.mv", abroad, R"("serverId": 3, "itemUUid": "item_200002")")->text("errorCode"),
              Text::onlySmallCastlesMove);
    server.changePlayer(newcomer);
    own(server, BuildingType::Village, 20, 1);
    // The new village needs a place in the old kingdom, so that the journey has a village to carry
    // along.
    ServerCity(server).bestBuilding(BuildingType::Village)->set("worldPointId", freeNear(300, 300, 1).index());
    // One above and one below the limit of 100,000: the wood must be cut by one, and the food must
    // arrive untouched.
    server.player()->dictionary("resource")->set("wood", 100'001);
    server.player()->dictionary("resource")->set("food", 99'999);
    auto reply = askAt("cross.world.mv", abroad, R"("serverId": 3, "itemUUid": "item_200005")");
    EXPECT_EQ(city.resources()->integer("wood"), 100'000) << "no more is let in";
    EXPECT_EQ(city.resources()->integer("food"), 99'999);
    EXPECT_EQ(reply->dictionary("serverInfo")->text("zone"), "ZEM3");
    EXPECT_EQ(realm().home(), abroad);
    EXPECT_EQ(typeAt(abroad), PlayerCity);
    // The village must have come along to the new kingdom and settle close by, fewer than five
    // tiles from the castle.
    Place village = realm().place(villagesOf(*server.player()).at(0)->integer("worldPointId"));
    EXPECT_EQ(typeAt(village), Village);
    EXPECT_LT(village.tilesTo(abroad), 5);
    EXPECT_EQ(describeLord(server, ownLord(server))->integer("serverId"), 3);
    // His new kingdom also bounds the alliances open to him: one from the old kingdom refuses him,
    // and a search lists none.
    EXPECT_EQ(ask("al.apply", R"("allianceId": "al_lance")")->text("errorCode"), "alliance_in_other_kingdom");
    EXPECT_TRUE(ask("al.search", R"("type": 0, "page": 1)")->array("list")->empty());
}

TEST_F(RealmTest, AnEmigrantsAllianceHasItsTerritoryWhereHeLives) {
    Place site{3, 400, 400};
    server.player()->dictionary("user")->set("serverId", site.kingdom);
    EXPECT_FALSE(ask("world.al.leader.pt")->has("memberPointId")) << "his old friends live elsewhere";
    // His old membership is cleared before he founds an alliance of his own.
    setMembership(server, server.uid(), "", 0);
    ASSERT_FALSE(ask("al.create", R"("name": "Far Riders", "abbr": "FAR")")->has("errorCode"));
    auto uid = ownAlliance(server)->text("uid");
    Territory territory(server, site.kingdom);
    // The fortress is entered straight into the land records of kingdom 3, without an order or a
    // price. The alliance must count it as its territory, and dismissing the alliance must give
    // the ground back.
    territory.found(*recordOf({{"type", int(AllianceFortress)}, {"pointId", site.index()}, {"allianceId", uid}}));
    EXPECT_EQ(describeOwnAlliance(server)->array("territory")->size(), 1u);
    ask("al.dismiss");
    EXPECT_FALSE(territory.on(site.index())) << "the land is free again";
}

TEST_F(RealmTest, OfficersBuildOnTheRightGround) {
    // The first place lies on the alliance's own land and the second, two tiles wide, next to it.
    // A turret belongs on the first and a flag on the second, as the accepted orders below show.
    Place own = freeNear(553, 640, 1), beside = *findNear({1, 579, 636}, 2, [&](Place at) { return realm().isFree(at); });
    EXPECT_EQ(askAt("territory.turret.create", own)->text("errorCode"), Refusal::NotAllowed);
    takeRank(server, AllianceRank::Officer);
    // Each order names free ground of the wrong sort, now that rank is no longer the obstacle: a
    // turret outside the land, a flag inside it or far away, and a fortress beside the Wolves'.
    for (auto [command, place] : {std::pair("territory.turret.create", beside),
                                  {"territory.flag.create", own},
                                  {"territory.flag.create", freeNear(300, 300)},
                                  {"territory.create", freeNear(588, 660)}})
        EXPECT_EQ(askAt(command, place)->text("errorCode"), "world_wrong_ground") << command;

    EXPECT_FALSE(askAt("territory.turret.create", own)->has("errorCode"));
    EXPECT_EQ(typeAt(own), AllianceTower);
    askAt("territory.flag.create", beside, R"("flag": "DE", "gold": 0)");
    EXPECT_EQ(told.at("push.territory.flag.create")->integer("tnum"), 15);
    EXPECT_EQ(ownAlliance(server)->integer("alliancepoint"), 42298);

    // Puts the flag's building in motion by hand. Ten seconds later it must be finished, with 5000
    // defence.
    territory().setState(*territory().on(beside.index()), Territory::Rising, ServerTime::now(), 500);
    wait(10);
    auto detail = askAt("world.get.detail", beside);
    EXPECT_EQ(detail->dictionary("territory")->integer("stat"), Territory::Empty);
    EXPECT_EQ(detail->dictionary("territory")->integer("curDef"), 5000);
    EXPECT_TRUE(detail->has("territory_positive_effect"));

    EXPECT_EQ(askAt("territory.cancel", {1, 588, 662})->text("errorCode"), Refusal::NotFound) << "the Wolves' fortress";
    askAt("territory.flag.cancel", beside);
    EXPECT_EQ(told.at("push.territory.flag.cancel")->integer("tnum"), 14);
    EXPECT_EQ(typeAt(beside), Ground);

    Place arena = freeNear(300, 300);
    // The boss costs 5000 of the alliance's points: 42298 before, 37298 after.
    EXPECT_EQ(askAt("boss.put", arena)->integer("alliancepoint"), 37298);
    EXPECT_EQ(typeAt(arena), ActivityBoss);
}

TEST_F(RealmTest, GroundHelpsThoseWhoLiveOnItAsSoonAsItsFortressStands) {
    auto isHelped = [&] {
        // The effect on the player is brought up to date by catchUp, so it must run before the
        // value is read.
        server.catchUp();
        return server.player()->integer("territory_positive_effect") > 0;
    };
    // The fortress taken is the one whose land the player's city stands on. It is set back to
    // building with no defence, so the help stops until it is finished.
    auto* fortress = territory().claimantOf(realm().home());
    fortress->set("curDef", 0);
    territory().setState(*fortress, Territory::Rising, ServerTime::now(), 50'000);
    EXPECT_FALSE(isHelped());
    wait(3);
    EXPECT_TRUE(isHelped());
}

TEST_F(RealmTest, BookmarksAndTreasureMapsAreKept) {
    // A mark is known by point and kingdom together. The second one here replaces the first, while
    // the same point in kingdom 1 is a mark of its own and can be deleted without touching this
    // one.
    for (auto* name : {"Old", "New"}) ask("world.favo.add", fmt::format(R"("point": 7, "server": 2, "name": "{}")", name));
    ask("world.favo.add", R"("point": 7, "server": 1, "name": "Home")");
    ask("world.favo.del", R"("point": 7, "server": 1)");
    auto marks = recordsIn(*ask("world.favo.get")->array("favo"));
    ASSERT_EQ(marks.size(), 1u);
    EXPECT_EQ(marks[0]->text("name"), "New");

    auto maps = recordsIn(*ask("treasuremap.get", R"("itemid": "200043")")->array("treasureMap"));
    ASSERT_EQ(maps.size(), 1u);
    EXPECT_TRUE(realm().isFree(realm().place(maps[0]->integer("targetId"))));
    // Asking again while a map is out gives an empty list and no error. Once that map is
    // destroyed, the same question is refused for want of an item.
    EXPECT_TRUE(ask("treasuremap.get", R"("itemid": "200043")")->array("treasureMap")->empty());
    ask("treasuremap.destroy", fmt::format(R"("treasureuuid": "{}")", maps[0]->text("uuid")));
    EXPECT_EQ(ask("treasuremap.get", R"("itemid": "200043")")->text("errorCode"), Refusal::NoItems);
}

TEST_F(RealmTest, AVillageBurnsAndProspers) {
    const auto* keys = R"("villageId": 772803, "useDiamond": true)";
    EXPECT_EQ(ask("world.village.outfire", keys)->text("errorCode"), Refusal::AlreadyDone);
    // Nothing burned before, hence the first refusal. The fire is now made to have begun 20
    // minutes ago with an hour still to go, so there is something to put out.
    update(*findRecord(*server.player()->array("building"), "worldPointId", ownVillage),
           *recordOf({{"startFireTime", ServerTime::now() - 20 * ServerTime::minute},
                      {"stopFireTime", ServerTime::now() + ServerTime::hour}}));
    int64_t gold = city.gold();
    EXPECT_EQ(ask("world.village.outfire", keys)->integer("gold"), gold - 50);
    // The sum is 90. Asking once more straight away is refused, so the village can gain from this
    // only now and then.
    EXPECT_EQ(ask("world.village.detect", keys)->integer("properDegree"), 84 - 4 + 10);
    EXPECT_EQ(ask("world.village.detect", keys)->text("errorCode"), Refusal::NotYet);
}

TEST_F(RealmTest, TaxesComeWithTimeOrForGold) {
    int64_t gold = city.gold(), silver = city.resources()->integer64("silver");
    EXPECT_EQ(ask("world.impose")->text("errorCode"), Refusal::NotYet);
    auto levied = ask("world.impose", R"("useGold": true)");
    EXPECT_EQ(city.gold(), gold - 50);
    // Beside the sum that the castle gives, 180 and 60 are added, 240 in all.
    EXPECT_EQ(levied->integer64("silver"), silver + levied->integer("castleImposeNum") + 180 + 60);
    // Moving the last levy back by an hour stands in for waiting, so the free levy is due. After
    // it the count is 3, and then not even gold buys another.
    addTo(*server.player()->dictionary("world"), "lastImposeTime", -ServerTime::hour);
    EXPECT_EQ(ask("world.impose")->integer("imposeCount"), 3);
    EXPECT_EQ(ask("world.impose", R"("useGold": true)")->text("errorCode"), Refusal::LimitReached);
}

TEST_F(RealmTest, TheThroneHasAKingAndAWarEachWeek) {
    auto throne = ask("kingdom.throne.info", R"("pointId": 721201)");
    auto fights = ask("kingdom.fight.bulletin", R"("pointId": 721201, "start": 1, "end": 40)");
    // The reports of fights are JSON texts within the list, so the first is parsed on its own. Its
    // attacker must be the man who is named as holding the throne.
    EXPECT_EQ(throne->text("name"), json(fights->array("result")->text(0))->dictionary("att")->text("name"));
    EXPECT_EQ(ask("cross.server.ls")->array("list")->dictionary(0)->text("kingName"), throne->text("name"));
    EXPECT_EQ(ask("get.zodiac.overview")->array("zodiacArr")->size(), 12u);

    // The end of the war is given in seconds and now() in milliseconds, hence the division. The
    // wait stops 60 seconds before the end, and the 120 seconds below pass it, so the next war
    // must be set seven days after this one.
    wait(throne->number("et") - now() / 1000 - 60);
    EXPECT_TRUE(isWarOn(server, Throne));
    EXPECT_FALSE(isWarOn(server, ZodiacBuilding));
    wait(120);
    EXPECT_EQ(warTimesOf(server, Throne)->integer64("st"), throne->integer64("st") + 7 * 86400);
}

TEST_F(RealmTest, WhoHasTakenTheThroneIsKingOnceHeIsCrowned) {
    auto king = [this] {
        auto* kingdom = ask("cross.server.ls")->array("list")->dictionary(0);
        return kingdom->text("abbr") + " " + kingdom->text("kingName");
    };
    auto before = king();
    // A copy of the throne's tile gets the new owner and is put back on the map. Holding the tile
    // alone must not change who is named king.
    auto throne = copyOf(*realm().at(Place::middleOf(1)));
    throne->set("oid", server.uid());
    realm().put(Place::middleOf(1).index(), *throne);
    EXPECT_EQ(king(), before);
    award(server, Seat(Seat::throne), ownLord(server), ServerTime::now());
    // Alliance and name are both empty, which leaves the space that king() puts between them.
    EXPECT_EQ(king(), " ") << "his alliance has yet to choose";
    // One second more than a day, after which catchUp lets the server do what has fallen due. Only
    // then is the new king named.
    wait(86401);
    server.catchUp();
    EXPECT_EQ(king(), "RVN Rowena");
}

TEST_F(RealmTest, WithoutTablesNoPalaceStands) {
    // A named object, so it lives to the end of the test and both questions are asked while it is
    // in place.
    TestTables none("");
    EXPECT_EQ(ask("cross.server.ls")->text("errorCode"), "");
    EXPECT_TRUE(ask("get.zodiac.overview")->array("zodiacArr")->empty());
}

TEST_F(RealmTest, FieldsAreRicherNearTheThrone) {
    // Gives the highest level among the resource fields in view, or 0 if there are none. Other
    // kinds of tile have levels too and must not count.
    auto richestAround = [&](Place centre) {
        int richest = 0;
        for (auto& tile : tilesAround(centre))
            if (typeOf(*tile) == ResourcePoint) richest = std::max(richest, tile->integer("l"));
        return richest;
    };
    // The three views share x 600 and lie ever farther out, at y 640, 1000 and 1180. The
    // comparison is strict, so equal levels would fail as well.
    EXPECT_GT(richestAround({1, 600, 640}), richestAround({1, 600, 1000}));
    EXPECT_GT(richestAround({1, 600, 1000}), richestAround({1, 600, 1180}));
}

}  // namespace
