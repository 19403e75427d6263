/*
 * Hands messages of the server to the game and checks what they change: marches and their queues,
 * tiles, territory, villages, kingdoms, titles and the notices that roll across the screen. The
 * function push wraps a few keys into a message and gives it straight to the handler, so its
 * effect is there when the call returns and times can be compared exactly. The tests on the world
 * prepare marches and tiles with helpers and then read the shared world, player and state. The
 * Proclamations log in first and let a moment pass after each message, because they read the texts
 * on display.
 */
#include "engine/system/Json.h"
#include "game/alliance/News.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/events/ActivityController.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/push/PushBase.h"
#include "game/scripts/LuaController.h"
#include "game/world/News.h"
#include "game/world/villages/Village.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;
using namespace MarchState;
using namespace MarchDisplay;
using namespace Tiles;
using testing::HasSubstr;

namespace {

/// Without a frame, so that no march moves on.
void push(std::string_view name, std::string_view keys) {
    // The keys come without outer braces, which are added here: the name a with "x": 1 gives
    // {"cmd": "a", "params": {"x": 1}}.
    auto* message = parseJsonDictionary(fmt::format(R"({{"cmd": "{}", "params": {{{}}}}})", name, keys));
    // A slip in a test's raw string would otherwise look like a push that changes nothing, and
    // some tests expect just that.
    ASSERT_TRUE(message && message->has("cmd")) << "this is no JSON: " << keys;
    PushBase::handleResponse(message);
}

class WorldPushes : public WorldGame {
protected:
    // Goes from the march to the number of its queue and from there to the queue. The result is
    // null if there is none, as for the marches of others.
    static QueueInfo* queueOf(const std::string& uuid) { return QueueController::findQueue(queues().getMarchQueueQid(uuid)); }
    // The queue must exist. Queues count in seconds while marches count in milliseconds, so a
    // march from 1000 to 4000 gives 3.
    static double secondsFor(const std::string& uuid) { return queueOf(uuid)->updateTime - queueOf(uuid)->startTime; }
};

TEST_F(WorldPushes, AMarchSetsOutAndKeepsItsTag) {
    player().protectEndTime = 5;
    // A march of another player changes the protection noted for him and leaves the player's own
    // alone. It also posts no news of a changed march.
    push("push.world.march", R"("uuid": "theirs", "o": "Ed", "oType": 2, "prt": 1)");
    EXPECT_EQ(world().playerTiles["Ed"].protectEndTime, 2);
    EXPECT_EQ(player().protectEndTime, 5);
    EXPECT_EQ(posted.count(News::marchChanged), 0);

    // The player's own march fills in the rest: 4000 - 1000 gives a march time of 3000, tile 9
    // points to the march, a queue of 3 seconds starts and his protection ends.
    push("push.world.march",
         R"("uuid": "m", "o": "Rowena", "tType": 6, "dp": 9, "st": 1000, "et": 4000, "prt": 1, "officer": "216001")");
    auto& march = world().marches.at("m");
    EXPECT_EQ(std::tie(march.marchTime, march.tct, march.officer, march.needRedraw), std::make_tuple(3000, -1, "216001", true));
    EXPECT_EQ(world().marchAtTile.at(9), "m");
    EXPECT_EQ(secondsFor("m"), 3);
    EXPECT_EQ(player().protectEndTime, 0);
    EXPECT_TRUE(posted.has(News::marchChanged, R"("m")"));

    // Later pushes update the march that is there. Its tag must survive them, or whatever is tied
    // to it by the tag would lose it.
    int tag = march.marchTag;
    // The effect ends far in the future, so the march still counts as delayed when the next push
    // sends it home.
    push("push.world.tower", R"("uuid": "m", "es": {"501010": {"st": 100, "et": 4102444800000}})");
    push("push.world.march", R"("uuid": "m", "tType": 6, "sType": 2, "empty": 1)");
    EXPECT_EQ(std::tie(march.marchTag, march.displayState), std::make_tuple(tag, Leaves));
    EXPECT_TRUE(march.isDelay());
    // A march on its way back gives up its tile.
    EXPECT_TRUE(world().marchAtTile.empty());
    push("push.world.march", R"("uuid": "m", "tType": 3, "mType": 11, "sType": 2, "empty": 1)");
    EXPECT_EQ(march.displayState, Exhausts);
}

TEST_F(WorldPushes, AMarchCorrectsAClockThatIsALittleOff) {
    // The clock follows the server only if the gap is more than one second and less than ten.
    // Exactly 1000 is left alone and 1001 is corrected; -9999 is corrected and 10,000 is not.
    for (auto [off, corrects] : {std::pair{1000, false}, {1001, true}, {-9999, true}, {10'000, false}}) {
        // The time is read anew in each round, because an earlier round may have shifted the
        // clock.
        double before = now();
        push("push.world.march", fmt::format(R"("uuid": "m", "oType": 2, "st": {:.0f})", before + off));
        EXPECT_EQ(now() - before, corrects ? off : 0);
    }
}

TEST_F(WorldPushes, TheTargetDecidesWhatAWinnerDoes) {
    // The first two fields are the keys of the march before the push and those the push adds. The
    // others are what the march must look like afterwards, and whether a tile points to it.
    struct Case {
        const char *march, *push;
        int state, display, end;
        bool holdsTile;
    };
    // The ends tell where the time comes from: 500 is the march's old end and also the start in
    // the push, 900 is the end in the push, and 2900 is that end plus two seconds. The same target
    // can lead to different results, as type 24 shows with sType 1 and 2.
    const Case cases[] = {
        {R"("tType": 1)", R"("fight": 1)", Returning, Fighting, 2900, false},
        {R"("tType": 1, "mType": 7)", R"("fight": 1)", Staying, Occupies, 500, true},
        {R"("tType": 1, "mType": 5)", R"("team": "r")", Staying, Occupies, 900, false},
        {R"("tType": 2)", R"("fight": 1)", Staying, Fighting, 500, true},
        {R"("tType": 3)", R"("q": 1)", Staying, Occupies, 500, true},
        {R"("tType": 4)", R"("t1": 3)", Staying, Moving, 500, false},
        {R"("tType": 5)", R"("t1": 3)", Returning, Removed, 900, false},
        {R"("tType": 6)", R"("fight": 1)", Staying, Occupies, 500, true},
        {R"("tType": 9)", R"("mchp": 0)", Returning, Fighting, 2900, false},
        {R"("tType": 10)", R"("fight": 1)", Staying, Fighting, 500, true},
        {R"("tType": 18)", R"("q": 1)", Staying, Occupies, 500, true},
        {R"("tType": 24)", R"("sType": 1)", Staying, Occupies, 500, true},
        {R"("tType": 24)", R"("sType": 2)", Returning, Occupies, 2900, true},
        {R"("tType": 24, "oType": 2, "o": "Ed")", R"("o": "Ed", "fight": 1)", Returning, Fighting, 2900, false},
        {R"("tType": 27)", R"("fight": 1)", Outbound, Moving, 500, false},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(fmt::format("{} and {}", expected.march, expected.push));
        // Each case uses the uuid m again, so nothing of the case before may remain, neither a
        // march nor its tile.
        forgetMarches();
        auto& march = addMarch("m", fmt::format(R"("et": 500, {})", expected.march));
        push("push.world.march.win",
             fmt::format(R"("uuid": "m", "o": "Rowena", "sp": 2, "dp": 1, "st": 500, "et": 900, {})", expected.push));
        EXPECT_EQ(std::tie(march.stateType, march.displayState, march.endTime),
                  std::tie(expected.state, expected.display, expected.end));
        EXPECT_EQ(!world().marchAtTile.empty(), expected.holdsTile);
        // A queue belongs to a march of the player only. The case with oType 2 is there to show
        // that another's march gets none.
        EXPECT_EQ(queueOf("m") != nullptr, march.isOwn());
    }
}

TEST_F(WorldPushes, AWinnerBringsNewsHome) {
    addMarch("gather", R"("tType": 3)");
    // A load of 600 gathered at a speed of 2 takes 300 seconds, which is the length the queue must
    // have.
    push("push.world.march.win", R"("uuid": "gather", "o": "Rowena", "q": 600, "spd": 2, "sdt": 1000)");
    EXPECT_EQ(queueOf("gather")->type, QueueType::Gathering);
    EXPECT_EQ(secondsFor("gather"), 300);
    EXPECT_TRUE(shows("Your troops have reached"));

    auto& tile = addTile(indexOf(550, 640), R"("t": 9)");
    world().bossLevel = 1;
    // A stranger's victory wounds the monster on the tile, which anyone can see. The boss level
    // and the stamina belong to the player and must stay as they are.
    addMarch("theirs", R"("tType": 9, "oType": 2)");
    push("push.world.march.win", R"("uuid": "theirs", "mId": "9703", "mchp": 5, "stamina": 1)");
    EXPECT_EQ(tile.monster.currentHp, 5);
    EXPECT_EQ(world().bossLevel, 1);
    EXPECT_NE(world().stamina, 1);
    // The player's own hunt does change both of them, and it clears the time segments the march
    // had.
    auto& hunt = addMarch("hunt", R"("tType": 9, "mt2": [{"mt": 1}, {"mt": 2}])");
    push("push.world.march.win", R"("uuid": "hunt", "mId": "9703", "stamina": 1)");
    EXPECT_EQ(world().bossLevel, 3);
    EXPECT_EQ(world().stamina, 1);
    EXPECT_TRUE(hunt.timeSegments.empty());

    // No march with this uuid is known, yet the village's fire must be noted, here for point 7
    // until 9. The check follows further down.
    push("push.world.march.win", R"("uuid": "unseen", "worldPointId": 7, "startFireTime": 1, "stopFireTime": 9)");

    // When the march is unknown, the ouid decides whose news it is: with a stranger's the stamina
    // stays at 50, with the player's own it becomes 2.
    world().stamina = 50;
    for (auto* news : {"push.world.march.win", "push.world.march.fail"})  // late: the march has come home by itself
        push(news, R"("uuid": "unseen", "ouid": "somebody", "stamina": 3)");
    EXPECT_EQ(world().stamina, 50);
    push("push.world.march.win", R"("uuid": "unseen", "ouid": ")" + player().uid + R"(", "stamina": 2)");
    EXPECT_EQ(world().stamina, 2);
    EXPECT_EQ(world().villageFireTimes[7], 9);
    // News of an unknown march must not bring it into being.
    EXPECT_FALSE(world().findMarch("unseen"));
}

TEST_F(WorldPushes, NewsOfARallyAreNewsOfThePlayersMarchInIt) {
    // Both marches carry the team r. The first belongs to an ally and leads, and its uuid is the
    // team's name; the second is the player's own.
    auto& leader = addMarch("r", R"("tType": 1, "mType": 4, "team": "r", "oType": 1, "et": 500)");
    auto& member = addMarch("m", R"("tType": 1, "mType": 4, "team": "r")");
    push("push.world.march.spd", R"("uuid": "r", "team": "r", "et": 300)");
    EXPECT_EQ(leader.endTime, 300) << "his army is shown";
    // The end is set 90,000 milliseconds after the start, which the queue must show as 90 seconds.
    push("push.world.march.spd", fmt::format(R"("uuid": "m", "et": {:.0f})", member.startTime + 90'000));
    EXPECT_EQ(secondsFor("m"), 90);
    // The push names just the leader, but it is the player's march in the team that turns back.
    // The leader's entry stays outbound.
    push("push.world.march.win", R"("uuid": "r")");
    EXPECT_EQ(std::tie(leader.stateType, member.stateType), std::make_tuple(Outbound, Returning));
    EXPECT_TRUE(shows("have reached")) << "it was a strike, and no help for an ally";
}

TEST_F(WorldPushes, WhoComesTooLateForARallyHasNoPartInItsVictory) {
    for (int state : {Outbound, Returning}) {
        auto& leader = addMarch("r", R"("tType": 9, "mType": 4, "team": "r", "oType": 1, "sType": 0)");
        // The march belongs to the team but ends a minute from now, so it has not arrived. Whether
        // it is still outbound or already returning, the victory must leave its state alone and
        // announce no joining.
        auto keys = fmt::format(R"("tType": 1, "mType": 5, "team": "r", "sType": {}, "et": {:.0f})", state, now() + 60'000);
        auto& late = addMarch("m", keys);
        push("push.world.march.win", R"("uuid": "r")");
        EXPECT_EQ(std::tie(leader.stateType, late.stateType), std::make_tuple(Returning, state));
        EXPECT_FALSE(shows("have joined"));
    }
}

TEST_F(WorldPushes, ALoserGoesHome) {
    // After the two sets of keys come the expected end and whether the march counts as lost. With
    // an end of 900 the fight adds two seconds, and without a fight the end is taken as it is. An
    // end of 0 makes the game set one itself, 12 seconds from now, and the march is lost. With
    // mType 8 it is 8 seconds from now, whatever the push says.
    const std::tuple<const char*, const char*, double, bool> cases[] = {
        {R"("tType": 9)", R"("et": 900, "fight": 1)", 2900, false},
        {R"("tType": 9)", R"("et": 900)", 900, false},
        {R"("tType": 9)", R"("et": 0, "fight": 1)", now() + 12'000, true},
        {R"("mType": 8)", R"("et": 900, "fight": 1)", now() + 8000, false},
    };
    for (auto [kind, keys, end, isLost] : cases) {
        forgetMarches();
        auto& march = addMarch("m", kind);
        push("push.world.march.fail", fmt::format(R"("uuid": "m", "sp": 2, "mchp": 3, {})", keys));
        EXPECT_EQ(std::tie(march.stateType, march.endTime, march.isLost), std::make_tuple(Returning, end, isLost)) << keys;
        EXPECT_EQ(queueOf("m")->key, "Returning");
    }
    // The pushes name point 2 as the start, and one might take that for a reason to create a tile.
    // None may appear.
    EXPECT_FALSE(world().findTile(2));
}

TEST_F(WorldPushes, WhoHasComeInVainIsToldSo) {
    // The second string starts with a comma because it is pasted behind the other keys.
    for (auto [fight, text] : {std::pair{"", "was in vain"}, {R"(, "fight": 1)", "have reached their target"}}) {
        addMarch("m", R"("mType": 5, "tType": 1)");
        push("push.world.march.fail", fmt::format(R"("uuid": "m", "sp": 2{})", fight));
        EXPECT_TRUE(shows(text)) << fight;
        // Without this, the hint of the first round would still be on the screen in the second.
        popups().removeAllFlyHints();
    }
}

TEST_F(WorldPushes, AMarchIsAddedRecalledAndEnded) {
    push("push.world.march.add", R"("uuid": "m", "tType": 3, "sType": 1, "dp": 9)");
    ASSERT_EQ(world().marchAtTile.size(), 1);
    // The march time is the end minus the start, 4102444800100 - 100 = 4102444800000. The mt in
    // the same push does not replace it.
    push("push.world.march.retreat", R"("uuid": "m", "sp": 9, "dp": 1, "st": 100, "et": 4102444800100, "mt": 5)");
    auto& march = world().marches.at("m");
    EXPECT_EQ(std::tie(march.stateType, march.displayState, march.marchTime), std::make_tuple(Returning, Leaves, 4102444800000));
    EXPECT_TRUE(world().marchAtTile.empty());

    answerWith("common.res.syn", "{}");
    deliverPush("push.world.march.del", R"({"uuid": "m"})");
    // Word of a march that is not known, or no longer, must neither fail nor create one.
    for (auto* name : {"del", "retreat", "spd", "fail"}) push(fmt::format("push.world.march.{}", name), R"("uuid": "unseen")");
    EXPECT_TRUE(world().marches.empty());

    push("push.world.march.compete", fmt::format(R"("userName": "Ed", "targetPoint": {})", indexOf(12, 34)));
    EXPECT_TRUE(shows("Ed is also marching to (X:12 Y:34) "));
}

TEST_F(WorldPushes, TerritoryNewsReachTheirOwnKindOfBuilding) {
    using enum WorldCityType;
    // Towers and banners are tested with their switches on.
    state().territoryTowerSwitch = state().territoryBannerSwitch = 1;
    auto& tile = addTile(9, R"("t": 0)");
    auto& march = addMarch("m", R"("tType": 14, "sType": 1)");
    // One tile carries the five kinds of building in turn, and the value grows by one each time. A
    // push that reached the wrong kind would show up at once: the durability there would no longer
    // be 0 before its own push.
    int durability = 0;
    for (auto [name, kind] : {std::pair{"", AllianceFortress},
                              {"resource.", AllianceSuperMine},
                              {"turret.", AllianceTower},
                              {"warehouse.", AllianceWarehouse},
                              {"flag.", AllianceBanner}}) {
        EXPECT_EQ(tile.getAllianceBuilding(kind)->durability, 0) << name;
        push(fmt::format("push.territory.{}update", name),
             fmt::format(R"("uuid": "m", "pointId": 9, "stat": 5, "curDef": {}, "buildingSpd": 0.5, "updateTime": 1500000)",
                         ++durability));
        // The speed of 0.5 is kept as a rate of 500, a thousandfold, while the time of the update
        // is taken unchanged.
        auto building = *tile.getAllianceBuilding(kind);
        EXPECT_EQ(std::tie(building.durability, building.state, building.rate, building.updateTime),
                  std::make_tuple(durability, 5, 500, 1500000));
    }
    EXPECT_EQ(march.territoryUpdateTime, 1500000);
    // These pushes also name the march, so its own time of the update and the type of its queue
    // follow.
    EXPECT_EQ(queueOf("m")->type, QueueType::RepairingTerritory);

    // An owner with nothing but a name is merged into what is known, so the uid stays. The push
    // after it brings no owner at all, and that clears both.
    tile.areaOwner.uid = "u";
    push("push.territory.flag.update", R"("pointId": 9, "owner": {"name": "Ed"})");
    EXPECT_EQ(tile.areaOwner.uid + tile.areaOwner.name, "uEd");
    push("push.territory.update", R"("pointId": 9)");
    EXPECT_EQ(tile.areaOwner.uid + tile.areaOwner.name, "");

    auto& alliance = ownAlliance();
    alliance.uid = "ours";
    // Just the first of the three counts. The second is about another alliance, and the third is
    // about a tower, which does not change the number of territories. So the number is 3 and the
    // news is posted once.
    push("push.territory.create", R"("uid": "ours", "tnum": 3)");
    push("push.territory.flag.cancel", R"("uid": "theirs", "tnum": 4)");
    push("push.territory.turret.create", R"("uid": "ours", "tnum": 5)");
    EXPECT_EQ(alliance.territoryNum, 3);
    EXPECT_EQ(posted.count(News::allianceGrew), 1);

    // The storage is cut to a whole number, 12.9 to 12. Retrieving updates the total but not the
    // storage, which is why 12 and 20 stand together at the end.
    push("push.warehouse.store", R"("storage": 12.9, "storageTotal": 30)");
    push("push.warehouse.retrieve", R"("storage": 1, "storageTotal": 20)");
    EXPECT_EQ(std::tie(state().territoryStorage, state().territoryStorageTotal), std::make_tuple(12, 20));
}

TEST_F(WorldPushes, NewsFromHomeLeaveTheKingdomAloneThatIsLookedAt) {
    state().territoryTowerSwitch = 1;
    // The player looks at kingdom 2 while the pushes tell of home. Both kingdoms number their
    // tiles alike, so tile 9 means a different place in each.
    player().currentServerId = 2;
    auto& tile = world().tiles[9];
    tile.setInfo(json(R"({"i": 9, "t": 9, "t1": "9703", "mmhp": 9, "mchp": 9, "o": "Foreigner"})"), false, 2);
    addMarch("hunt", R"("dp": 9, "tType": 9, "mType": 3)");
    addMarch("camp", R"("dp": 9, "tType": 2)");
    // Each of these pushes names point 9 itself or through its march. Written to the tile in view,
    // they would spoil the monster's health, the owner's name, the tower, the end time or the
    // village's fire.
    push("push.world.march.win", R"("uuid": "hunt", "mchp": 1, "mId": "9703")");
    push("push.world.march.win", R"("uuid": "camp", "o": "Rowena")");
    push("push.territory.turret.update", R"("pointId": 9, "curDef": 7)");
    push("push.world.relic.reset.time", R"("id": 9, "rt": 7)");
    push("push.world.march.win", R"("uuid": "unseen", "worldPointId": 9, "startFireTime": 1, "stopFireTime": 9)");
    EXPECT_FALSE(world().villageFireTimes.contains(9));
    int durability = tile.getAllianceBuilding(WorldCityType::AllianceTower)->durability;
    EXPECT_EQ(std::tie(tile.monster.currentHp, tile.playerName, durability), std::make_tuple(9, "Foreigner", 0));
    EXPECT_NE(tile.endTime, 7);
}

TEST_F(WorldPushes, OnlyTheThroneMakesAKing) {
    auto& kingdom = world().kingdoms.front();
    kingdom.name = "Ashmoor", kingdom.kingName = "Aldric";
    auto news = [&](const char* keys) {
        push("push.zodiac.king", fmt::format(R"("serverId": {}, "kingName": "Ed", {})", kingdom.id, keys));
    };
    // The l tells which building was taken. Only with 0 does the kingdom get a new king, and an
    // empty kingdom name in the push must not wipe out the old one.
    news(R"("l": 3, "kingdomName": "Ashmoor")");
    EXPECT_EQ(kingdom.kingName, "Aldric");
    news(R"("l": 0, "kingdomName": "")");
    EXPECT_EQ(kingdom.name + kingdom.kingName, "AshmoorEd");
}

TEST_F(WorldPushes, CitiesAndVillagesBurnAndMove) {
    push("push.world.injured", R"("cityDefValue": 11, "ft": 9000)");
    // Without a fire time the push is ignored as a whole, so the value stays at 11 and does not
    // drop to 10.
    push("push.world.injured", R"("cityDefValue": 10)");
    EXPECT_EQ(std::tie(state().cityDefValue, state().cityDefFireTime, state().cityDefReadTime), std::make_tuple(11, 9000, now()));

    auto& village = *city().getVillageByWorldPoint(ownVillage);
    // The village is found by the point it had before. Its stop time comes in milliseconds and is
    // cut to whole seconds, 5999 to 5.
    push("push.village.res.change", R"("srcVillageId": 772803, "villageId": 2000, "alreadyOwnRes": 7, "stopProductTime": 5999)");
    EXPECT_EQ(std::tie(village.worldPointId, village.alreadyOwnRes, village.stopProductTime),
              std::make_tuple(2000, 7, state().changeTime(5)));
    // With type 24 it is a village that moves, from op to i. Its level goes to the new tile, and
    // the city's fire burns on, as the check of 9000 shows.
    push("push.world.mv", R"("t": 24, "i": 3000, "op": 2000, "o": "Rowena")");
    EXPECT_EQ(village.worldPointId, 3000);
    EXPECT_EQ(::Village::at(3000)->prosperity(), 84) << "it had not burnt";
    EXPECT_EQ(world().tiles[3000].resourceLevel, village.level);
    EXPECT_EQ(state().cityDefFireTime, 9000);

    // The two places are one step apart and lie on either side of a border between zones: 626
    // gives zone 0 and 627 gives zone 2. A move of the city also puts out its fire.
    for (auto [x, zone] : {std::pair{626.f, 0}, {627.f, 2}}) {
        push("push.world.mv", fmt::format(R"("t": 1, "i": {}, "o": "Rowena", "l": 8)", indexOf(x, 626)));
        EXPECT_EQ(std::tie(world().ownCityPoint.x, state().gridType, state().cityDefFireTime), std::make_tuple(x, zone, 0));
    }
    EXPECT_NE(state().cityDefValue, 11);
    // The move of another player's city must not touch the player's own. Its time becomes the
    // other's protection.
    push("push.world.mv", R"("t": 1, "i": 9, "o": "Ed", "time": 70)");
    EXPECT_EQ(world().ownCityPoint.x, 627);
    EXPECT_EQ(world().playerTiles["Ed"].protectEndTime, 70);
    // The alliance is noted beforehand and the push does not repeat it. The relation has to be
    // worked out from what is already known.
    world().playerTiles["Ann"].allianceId = player().getAllianceId();
    push("push.world.mv", R"("t": 1, "i": 7000, "o": "Ann")");
    EXPECT_EQ(world().playerTiles["Ann"].relation, Relation::Ally);

    addTile(9, R"("t": 1, "o": "Ed")");
    // Both times come in seconds here and are kept in milliseconds, so 3 becomes 3000.
    push("push.world.get", R"("i": 9, "pt": 4102444800)");
    push("push.world.resource.prt", R"("i": 9, "pt_resource": 3)");
    auto& ed = world().playerTiles["Ed"];
    EXPECT_EQ(std::tie(ed.protectEndTime, ed.villageProtectEndTime), std::make_tuple(4102444800000, 3000));
}

TEST_F(WorldPushes, FallenCitiesAreRecorded) {
    // The name of the push says who won, but the record follows the defender's uid. For another's
    // city it goes into the map, and the player's own record stays empty until he is the defender
    // himself.
    push("push.fall.win", R"("defUid": "ed", "attUid": "al", "isfall": 1)");
    push("push.fall.fail", R"("defUid": "ed", "attUid": "al", "isfall": 1)");
    EXPECT_EQ(player().fallInfoMap.at("ed").getFallUid(), "al");
    EXPECT_EQ(player().fallInfo.getIsFall(), 0);
    push("push.fall.fail", fmt::format(R"("defUid": "{}", "attUid": "al", "isfall": 1, "attPointId": 9)", rowena));
    EXPECT_EQ(player().fallInfo.getPosIndex(), 9);
    push("push.fall.attEnd", fmt::format(R"("attUid": "{}", "isfall": 0)", rowena));
    EXPECT_EQ(player().fallInfo.getIsFall(), 0);
    // The record that ends here is the one under the attUid of this push, although it was made
    // under a defUid.
    push("push.fall.defEnd", R"("attUid": "ed")");
    EXPECT_FALSE(player().fallInfoMap.contains("ed"));
}

TEST_F(WorldPushes, TitlesAndDeadlinesAreKept) {
    auto& march = addMarch("m");
    // The title reaches the player and also his march that is already out. It comes as a number
    // and is kept as text.
    push("push.kingdom.officer.add", R"("o": "Rowena", "officer": 216000, "relinquishEndTime": 50, "relinquishFlag": 1)");
    push("push.zodiac.officer.add", R"("o": "Rowena", "guardian": "90003")");
    // The name is the player's but the uid is not, and the uid decides: he keeps his guardian
    // title.
    push("push.zodiac.officer.cls", R"("o": "Rowena", "uid": "another")");
    EXPECT_EQ(std::tie(march.officer, march.guardian, player().officer, player().guardian, player().relinquishFlag),
              std::make_tuple("216000", "", "216000", "90003", true));

    player().setAllianceId("ours");
    // The time for appointing is kept under the l of the push, here 3. The next push concerns
    // another alliance, so the earlier end of 50 is not replaced by 80.
    push("push.zodiac.winner", R"("allianceId": "ours", "l": 3, "appointEndTime": 70)");
    push("push.kingdom.winner", R"("allianceId": "theirs", "relinquishEndTime": 80)");
    EXPECT_EQ(std::tie(player().palaceTimes[3], player().relinquishEndTime), std::make_tuple(70, 50));

    world().kingdoms = {{.id = 4}};
    push("push.kingdom.king", R"("serverId": 4, "kingName": "Ed", "kingdomName": "Far")");
    EXPECT_EQ(world().kingdoms[0].kingName + world().kingdoms[0].name, "EdFar");
    // The end of the siege comes in milliseconds, and 9000 is turned into 9 seconds before the
    // clock's change is applied.
    push("push.monster.attack", R"("type": 1, "siegeET": 9000)");
    EXPECT_EQ(events().allianceActivity.siegeET, state().changeTime(9));
}

class Proclamations : public RunningGame {};

TEST_F(Proclamations, RollAcrossTheScreen) {
    logIn();
    player().selfServerId = state().territoryBannerSwitch = 1;
    // A null text means that nothing may be shown. Such cases are a countdown that has run out, a
    // winner without a name and a title not worth proclaiming. The countdown of 90,000
    // milliseconds, a minute and a half, is rounded up to 2 minutes.
    const std::array<const char*, 3> cases[] = {
        {"push.kingdom.king", R"("serverId": 1, "kingName": "Ed", "allianceName": "Oaks")",
         "Ed of the alliance Oaks is our new king!"},
        {"push.zodiac.king", R"("serverId": 2, "kingName": "Ed", "kingdomName": "Far", "l": 3)",
         "Ed now guards the Palace of Gemini of Far!"},
        {"push.kingdom.name", R"("serverId": 2, "kingName": "Ed", "name": "Far")", "King Ed has renamed Kingdom#2 to Far."},
        {"push.zodiac.owner", R"("name": "Ed", "l": 1)", "Ed has taken the Palace of Aries!"},
        {"push.kingdom.throne.owner.countdown", R"("allianceName": "Oaks", "countdown": 90000)",
         "Oaks wins the throne in 2 min."},
        {"push.kingdom.throne.owner.countdown", R"("allianceName": "Oaks", "countdown": 0)", nullptr},
        {"push.zodiac.winner", R"("name": "Ed", "l": 1)", "The Palace of Aries has been won by Ed!"},
        {"push.kingdom.winner", "", nullptr},
        {"push.kingdom.res", R"("kingName": "Ed", "resType": 0)", "a tenth more of it: Wood"},
        {"push.kingdom.officer.add", R"("o": "Ed", "officer": 216008)", "Ed is now Physician."},
        {"push.kingdom.officer.add", R"("o": "Ed", "officer": 216009)", "Ed has been branded Jester."},
        {"push.kingdom.officer.add", R"("o": "Ed", "officer": 216000)", nullptr},
        {"push.territory.flag.crash", R"("defAlliance": "Oaks", "atkAlliance": "Elms")",
         "A banner of Oaks has been torn down by Elms!"},
        {"push.monster.attack", R"("type": 5)", nullptr},
    };
    for (auto [name, keys, text] : cases) {
        // The notices are cleared before each case, so that an earlier text can neither satisfy a
        // check nor spoil one that expects silence.
        scripts().clearChatNotice();
        push(name, keys);
        pass(0.05f);
        auto texts = textsOn(scripts().getChatNoticeContainer());
        if (text) EXPECT_THAT(texts, testing::Contains(HasSubstr(text)));
        else EXPECT_THAT(texts, testing::IsEmpty()) << name;
    }
}

TEST_F(Proclamations, NoNameHoldsThemUpOrColoursThem) {
    logIn();
    player().selfServerId = state().territoryBannerSwitch = 1;
    // The value keeps its quotes and its escapes, because it is put into the keys as a finished
    // JSON string. It combines a colour tag with a name of 1000 letters.
    auto name = fmt::format(R"("<a color=\"9,9,9\">{}</a>")", std::string(1000, 'W'));
    // The name goes through the parser to lose its escapes. The player's own alliance bears it
    // too, for notices that take the name from there and not from the push.
    ownAlliance().name = json(fmt::format(R"({{"name": {}}})", name))->text("name");
    // The @ stands for the name wherever a push may carry one.
    const std::pair<const char*, const char*> cases[] = {
        {"push.kingdom.king", R"("serverId": 1, "kingName": @, "allianceName": @)"},
        {"push.zodiac.king", R"("serverId": 2, "kingName": @, "kingdomName": @, "l": 3)"},
        {"push.kingdom.name", R"("serverId": 2, "kingName": @, "name": @)"},
        {"push.zodiac.owner", R"("name": @, "l": 1)"},
        {"push.kingdom.throne.pic", R"("kingName": @)"},
        {"push.kingdom.banner", R"("kingName": @)"},
        {"push.kingdom.officer.add", R"("o": @, "officer": 216008)"},
        {"push.zodiac.officer.add", R"("o": @, "guardian": 90003)"},
        {"push.territory.flag.crash", R"("defAlliance": @, "atkAlliance": @)"},
        {"push.monster.attack", R"("type": 1)"},
        {"push.activity.event", R"("t": 6, "p": [@, @])"},
        {"push.common.notice", R"("msgId": "110006", "para": [@])"},
        {"push.streak.all", R"("abbr": @, "name": @, "streakNum": 3)"},
        {"shut.down.streak", R"("streakId": 57201, "srcName": @, "dstName": @)"},
        {"push.kingdom.res", R"("kingName": @, "resType": 0)"},  // last: the game fetches its own names anew
    };
    for (auto [command, keys] : cases) {
        scripts().clearChatNotice();
        push(command, CCCommonUtils::replaceString(keys, "@", name));
        pass(0.05f);
        std::string shown;
        // A notice may be made of several labels, so their texts are joined before the checks.
        for (auto& text : textsOn(scripts().getChatNoticeContainer())) shown += text;
        // The tag must be readable as plain text. If it were obeyed it would vanish from the
        // labels and colour the rest; the same check fails if no notice came at all.
        EXPECT_THAT(shown, HasSubstr("a color=")) << command << " lets names colour, or says nothing";
        // A single name is longer than this limit, so names must have been shortened, even in
        // notices that hold two of them.
        EXPECT_LT(shown.size(), 600) << command;
    }
}

}  // namespace
