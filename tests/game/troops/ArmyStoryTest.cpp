/*
 * Gives army orders straight to the practice server and compares what the game then believes with
 * what the server holds. Each story prepares the server's player first and logs in afterwards, so
 * that the game starts from the prepared data. Orders that should succeed go through deliver,
 * those that should fail through refusalOf, which reads the error code from the answer. Queues are
 * brought to their end by skipping time, and settle lets the following answers arrive before
 * anything is read.
 */
#include "game/buildings/status/CityFire.h"
#include "game/buildings/status/CityFireCommands.h"
#include "game/castle/CityCommands.h"
#include "game/common/prices/Prices.h"
#include "game/texts/castle/Buildings.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/TrainingCommands.h"
#include "game/world/WorldController.h"
#include "host/answers/marches/Army.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;

namespace {

// The numbers in the stories build on the player's first state: 1240 levies, 900 riders and 120
// militia at home.
struct ArmyStory : Agreeing<RunningGame> {
    static int64_t atHome(const char* id) { return army().findSoldiers(id)->free; }
    // This is the server's record, not the game's copy. Writing to it changes what the server
    // decides next without the game having ordered anything.
    Dictionary& wallThere() { return *server.player()->dictionary("world"); }

    /// Why the server turns a command down; empty when it does not.
    std::string refusalOf(CommandBase* command) { return ask(command)->getParams()->text("errorCode"); }
};

// The steps build on each other. A hundred levies use up 100 of 120 militia, so the next 22 lack
// two: without gold they are refused, with it they cost 2.
TEST_F(ArmyStory, SoldiersAreTrainedPromotedStrengthenedAndDismissed) {
    stock(server, 20'000);
    logInWithoutScene();
    auto purse = player().gold;
    deliver(new TrainSoldierWithCommand("107001", 100, false));
    EXPECT_EQ(atHome("107001"), 1340);
    EXPECT_EQ(state().resourceInfo.food, 20'000 - 100 * 40);
    EXPECT_EQ(refusalOf(new TrainSoldierWithCommand("107001", 22, false)), "training_no_militia");
    deliver(new TrainSoldierWithCommand("107001", 22, true));
    EXPECT_EQ(player().gold, purse - 2) << "for two missing militia";

    EXPECT_EQ(refusalOf(new TrainSoldierWithCommand("107004", 1, true)), Text::otherBuildingsComeFirst) << "beyond the barracks";
    EXPECT_EQ(refusalOf(new TrainSoldierAdvanceCommand(false, "107001", "107103", 1)), "refusal_bad_request") << "another line";
    auto wood = state().resourceInfo.wood;
    deliver(new TrainSoldierAdvanceCommand(false, "107001", "107003", 62));
    EXPECT_EQ(atHome("107003"), 62);
    EXPECT_EQ(state().resourceInfo.wood, wood - 62 * 24);

    // The level raises what the next one would add, and the price is taken from the stone alone.
    deliver(new SoldierStrengthenCommand("107003"));
    EXPECT_EQ(army().findSoldiers("107003")->nextAttackAdd, 4);
    EXPECT_EQ(state().resourceInfo.stone, 20'000 - 350);
    // One more than the 62 at home is refused as a whole instead of being cut down to 62, so the
    // next order still finds all of them.
    EXPECT_EQ(refusalOf(new fireandcomman(fireandcomman::soldiers, "107003", 63)), "training_no_soldiers");
    deliver(new fireandcomman(fireandcomman::soldiers, "107003", 62));
    EXPECT_EQ(atHome("107003"), 0);
    EXPECT_EQ(player().armyPower, server.player()->dictionary("playerInfo")->number("armyPower"));
}

TEST_F(ArmyStory, TheHighestRanksNeedGear) {
    constexpr int gear = 200663;
    own(server, BuildingType::Barracks, 2, 26);
    stock(server, 100'000);
    // Seven pieces are enough for five recruits at one each, which leaves two for the promotion.
    ServerCity(server).addItem(gear, 0).set("count", 7);
    logInWithoutScene();
    deliver(new TrainSoldierWithCommand("107008", 5, false));
    EXPECT_EQ(countOf(gear), 2);
    auto purse = player().gold;
    // The new rank needs two pieces each, six for three soldiers. Their old gear counts for three
    // and two are in store, so gold pays for the last one.
    deliver(new TrainSoldierAdvanceCommand(true, "107008", "107009", 3));
    EXPECT_EQ(player().gold, purse - 80) << "each brings one of two, and one is missing";
}

TEST_F(ArmyStory, ABatchEndsByCollectingOrBySpeedingUp) {
    own(server, BuildingType::Forts, 18, 3);
    own(server, BuildingType::Wall, 3, 9);
    logInWithoutScene();
    // A hundred traps do not fit on the wall beside the 120 rocks that stand there, but twenty do,
    // which gives the 140 at the end.
    EXPECT_EQ(refusalOf(new FortStartCommand("107411", 100, false)), "training_wall_full");
    deliver(new FortStartCommand("107411", 20, false));
    auto& rocks = *army().findForts("107411");
    EXPECT_EQ(secondsLeft(QueueType::Fort), army().getTrainTime(20, rocks));
    EXPECT_EQ(rocks.train, 20);
    // Ending the queue too early must leave it running, or the collection below would find
    // nothing.
    EXPECT_EQ(refusalOf(new FortEndCommand("107411", "queue_traps")), "refusal_not_yet");
    skip(secondsLeft(QueueType::Fort));
    queues().collectSolider(queueOf(QueueType::Fort).qid);
    settle();
    EXPECT_EQ(rocks.free, 140);

    // The first argument is the key of a queue. An unknown one spends nothing, which the count of
    // items at the end confirms.
    EXPECT_FALSE(army().costCD(1, "200204")) << "without a queue";
    EXPECT_TRUE(army().costCD(intOf(queueOf(QueueType::Training).key), "200204"));
    settle();
    EXPECT_EQ(atHome("107002"), 380 + 46);
    EXPECT_EQ(countOf(200204), 6);
}

// The field dead counts the wounded who still lie in the hospital. The story uses up the 22 riders
// and the 41 of the third arm, so that just the 84 levies remain.
TEST_F(ArmyStory, TheWoundedAreHealedInEveryWay) {
    logInWithoutScene();
    // Thirty levies are being healed from the start, and the hospital has one queue, so it must be
    // freed before anybody else gets in.
    EXPECT_EQ(refusalOf(new TreatStartCommand({{"107101", 1}}, false)), "queue_busy");
    auto purse = player().gold;
    // The price depends on the seconds left, so it is worked out immediately before the order;
    // later it would be lower than what the server compares it with.
    int price = CCCommonUtils::getGoldByTimeForZHILIAO(secondsLeft(QueueType::Healing));
    queues().startCCDQueue(queueOf(QueueType::Healing).qid, {.gold = price});
    settle();
    EXPECT_EQ(atHome("107001"), 1240 + 30);
    EXPECT_EQ(player().gold, purse - price);

    auto& riders = *army().findWounded("107101");
    auto food = state().resourceInfo.food;
    EXPECT_EQ(refusalOf(new TreatStartCommand({{"107101", 23}}, false)), "hospital_no_wounded");
    deliver(new TreatStartCommand({{"107101", 22}}, false));
    EXPECT_EQ(state().resourceInfo.food, food - army().getTreatFood(22, riders));
    EXPECT_EQ(secondsLeft(QueueType::Healing), army().getTreatTime(22, riders));
    // Cancelling puts all 22 back among the wounded, so they are there for the next order.
    queues().startCancelQueue(queueOf(QueueType::Healing).qid);
    settle();
    EXPECT_EQ(riders.dead, 22);

    deliver(new TreatStartCommand({{"107101", 20}, {"107201", 1}}, false));
    skip(secondsLeft(QueueType::Healing));
    settle();
    EXPECT_EQ(atHome("107101"), 920);
    // Gold heals without the queue: of the 41, one has just got up and 40 follow, which makes 800
    // + 1 + 40.
    deliver(new TreatStartUseGoldCommand({{"107201", 40}}));
    deliver(new fireandcomman(fireandcomman::wounded, "107101", 2));
    EXPECT_EQ(atHome("107201"), 841);
    EXPECT_EQ(army().getTotalDead(), 84);
}

TEST_F(ArmyStory, TheWallBurnsAndIsMended) {
    logInWithoutScene();
    EXPECT_EQ(state().worldConfig.fire2[3], state().imperialInfo[BuildingKey::wall].para2);
    EXPECT_EQ(refusalOf(new AddDefenseCommand), "wall_is_whole");
    EXPECT_EQ(refusalOf(new BuyCityDefCommand), "wall_no_fire");
    // The fire is lit in the server's data, to burn for a day, since the two refusals above needed
    // a whole wall without one.
    wallThere().set("ft", ServerTime::now() + ServerTime::day);
    server.catchUp();
    skip(5 * 60);
    // Five minutes of fire cost five of the 2000 points. Buying puts the fire out but does not
    // mend the wall, hence 1995.
    deliver(new BuyCityDefCommand);
    EXPECT_EQ(wallThere().integer("cityDefValue"), 1995);

    // A wall at zero means that the city is lost. Rebuilding gives it another place on the map and
    // a full wall.
    wallThere().set("cityDefValue", 0);
    int lostPlace = wallThere().integer("point");
    EXPECT_EQ(refusalOf(new RebuildCommand), "");
    EXPECT_NE(wallThere().integer("point"), lostPlace);
    EXPECT_EQ(wallThere().integer("cityDefValue"), 2000);
    // A repair adds 100 points and then has to wait. The time of the last one is set to now for
    // the refusal, and to 0 for the repair from 500 to 600.
    update(wallThere(), *recordOf({{"cityDefValue", 500}, {"lastCityDefTime", ServerTime::now()}}));
    EXPECT_EQ(refusalOf(new AddDefenseCommand), "refusal_not_yet");
    wallThere().set("lastCityDefTime", 0);
    CityFire::repair(nullptr);
    settle();
    EXPECT_EQ(wallThere().integer("cityDefValue"), 600);
}

TEST_F(ArmyStory, MilitiaComeOnceInTheirHours) {
    own(server, BuildingType::Iron, 18, 1);
    server.player()->dictionary("dataConfig")->dictionary("building_about")->set("k1", "0-1439");  // all day, in minutes
    logInWithoutScene();
    deliver(new HavestMilitiaManCommand);
    // The 120 from the start are kept and at least 150 are added; more may have gathered by then.
    EXPECT_GE(world().militiaMan, 120 + 150);
    EXPECT_FALSE(state().isCanGetMilitiaMan());
    EXPECT_EQ(refusalOf(new HavestMilitiaManCommand), "refusal_not_yet");
}

// The hours of the militia are minutes of the local day. At 14:07 the minute is 14 * 60 + 7 = 847
// and the window "847-849", which would be missed by a game that counted in another zone.
TEST_F(ArmyStory, MilitiaComeByThePlayersOwnClock) {
    auto zoneBefore = std::string(getenv("TZ") ? getenv("TZ") : "");
    // In this notation the sign is turned round: the zone lies eleven and a half hours east of
    // Greenwich. It must be set before the minute is worked out and before the login.
    setenv("TZ", "Far-11:30", 1);
    // The C library may keep the old zone until tzset, for localtime_r need not read the variable
    // itself.
    tzset();
    auto now = std::time_t(ServerTime::now() / 1000);
    std::tm local{};
    localtime_r(&now, &local);
    int minute = local.tm_hour * 60 + local.tm_min;
    own(server, BuildingType::Iron, 18, 1);
    server.player()->dictionary("dataConfig")->dictionary("building_about")->set("k1", fmt::format("{}-{}", minute, minute + 2));
    logInWithoutScene();
    pass(1.1f);
    EXPECT_TRUE(state().isCanGetMilitiaMan());
    EXPECT_EQ(refusalOf(new HavestMilitiaManCommand), "");
    EXPECT_FALSE(state().isCanGetMilitiaMan());
    // The zone belongs to the whole process, so later tests would run in it too.
    setenv("TZ", zoneBefore.c_str(), 1);
    tzset();
}

}  // namespace
