/*
 * Tests what stands where in the city: buildings that move with their work, ground that is bought,
 * what the people say, and the constructions of the tutorial. A move needs its calls in order,
 * from OpenMoveBuild over the two places to StartMoveBuild, and Places::move makes them and waits
 * for the outcome. The tutorial keeps its stage in the key-value store under Guide_Fake, and that
 * stage decides whether a construction is played in the game alone or sent to the server.
 */
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/ItemId.h"
#include "game/models/State.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;

namespace {

struct Places : Agreeing<RunningGame> {
    static void move(int from, int to, int gold) {
        city().OpenMoveBuild();
        // The first cancel must leave the building chosen, and the second takes back place 0. Only
        // then does the last choice make this a move between the two places asked for.
        city().SetMoveBuildPos(from);
        city().CancelLastSetPos();  // only a new place can be taken back
        city().SetMoveBuildPos(0);
        city().CancelLastSetPos();
        city().SetMoveBuildPos(to);
        city().StartMoveBuild(gold);
        settle();
        EXPECT_FALSE(city().isMoving());
    }
};

TEST_F(Places, ABuildingTakesItsWorkAlong) {
    // The count is set to exactly 1, so the first move is paid with the item and the later ones
    // have to offer gold.
    ServerCity(server).addItem(ItemId::BuildingMove, 0).set("count", 1);
    logIn();
    auto gold = player().gold;
    move(3, 19, 0);
    // Place 19 was empty, so no building came back in exchange and newBuild2 is 0.
    EXPECT_TRUE(posted.has(News::buildingsMoved, R"({"oldBuild1": "402000003", "newBuild1": "402000019", "newBuild2": "0"})"));
    // The throne's place refuses the building, and the gold offered must not be lost. Only the
    // move after it costs 100.
    move(19, 0, 100);
    EXPECT_EQ(city().getBuildIdByPos(0), BuildingKey::castle) << "the throne stays";
    move(19, 2, 100);
    EXPECT_EQ(player().gold, gold - 100);
    EXPECT_EQ(city().getBuildIdByPos(19), city().getBuildKey(BuildingType::Barracks, 19));
    // The work began at place 3 and has to end at place 2, without the game asking the server
    // about the building.
    skip(secondsLeft(QueueType::Building));
    settle();
    EXPECT_EQ(city().getFunbuildById(city().getBuildKey(BuildingType::Wall, 2)).level, 8);
    EXPECT_EQ(sent.count("build.info"), 0);
}

TEST_F(RunningGame, TwoBuildingsOfOneTypeSwapTheirQueues) {
    logInWithoutScene();
    constexpr int firstQueue = 1101, secondQueue = 1102;
    const int secondWall = city().getBuildKey(BuildingType::Wall, 19);
    auto& second = state().imperialInfo[secondWall] = state().imperialInfo[BuildingKey::wall];
    second.pos = 19;
    second.level = 2;
    queues().updateQueueInfo(secondQueue, 5e9, secondWall);
    // A key is made from type and place, so after the swap each wall goes by the key the other
    // had. Level 2 must now be found under the first key, and each queue must name the other wall.
    city().EndMoveBuild(Dictionary::create(), 3, 19);
    EXPECT_EQ(state().imperialInfo[BuildingKey::wall].level, 2);
    EXPECT_EQ(state().allQueuesInfo[firstQueue].key, std::to_string(secondWall));
    EXPECT_EQ(state().allQueuesInfo[secondQueue].key, std::to_string(BuildingKey::wall));
}

TEST_F(Places, GroundIsBoughtOnce) {
    constexpr int bought = 491002, next = 491003, later = 491004, tileOfBought = 35;
    stock(server, 13'000);
    server.player()->dictionary("user")->set("openedPos", std::to_string(bought));
    logInWithoutScene();
    EXPECT_EQ(city().tiles[tileOfBought].state, TileState::Open);
    // The game doesn't know this ground as bought and lets the request go, so it is the server
    // that refuses. The wood has to be untouched afterwards.
    EXPECT_TRUE(city().startOpenTile(bought, 0));
    settle();
    EXPECT_EQ(state().resourceInfo.wood, 13'000) << "refused";
    EXPECT_TRUE(city().startOpenTile(next, 0));
    settle();
    // This purchase costs 12,000 of the 13,000.
    EXPECT_EQ(state().resourceInfo.wood, 1000);
    EXPECT_EQ(city().bigTiles[next].state, TileState::Open);
    EXPECT_EQ(posted.count(News::groundOpened), 6);
    EXPECT_TRUE(posted.has(News::groundOpened, std::to_string(next)));
    EXPECT_FALSE(city().startOpenTile(later, 0));
}

TEST_F(RunningGame, TheCitysPeopleTalkOfWhatCanBeDone) {
    logInWithoutScene();
    auto& queues = state().allQueuesInfo;
    std::erase_if(queues, [](auto& entry) { return entry.second.type != QueueType::Research; });
    EXPECT_THAT(city().getTalkTips(),
                testing::AnyOf(textFor("talk_weather"), textFor("talk_allies"), textFor("talk_great_army")));
    player().armyPower = 0;
    // A research queue without a key is idle. Together with an army power of 0 this leaves one
    // possible text, where any of three would do before.
    queues.begin()->second.key.clear();
    EXPECT_EQ(city().getTalkTips(), textFor("talk_research"));
}

/// A newcomer whom the server has given the tutorial's buildings.
struct TutorialBuildingsTest : RunningGame {
    void logInAt(const char* stage) {
        // The stage must be stored before the login, which moves it on: an empty one becomes
        // start_1 and end_2 becomes start_3.
        KeyValueStore::shared().set("Guide_Fake", stage);
        server.changePlayer(newcomer);
        own(server, BuildingType::Barracks, 2, 3);
        own(server, BuildingType::Wood, 26, 1);
        own(server, BuildingType::CavalryCamp, 11, 1);
        own(server, BuildingType::InfantryCamp, 10, 1);
        logInWithoutScene(newcomer);
    }
    /// Whether a construction stays away from the server.
    bool isPlayed(int type, int pos) {
        // Forgets earlier commands, so that the count below is about this construction alone.
        sent.clear();
        EXPECT_TRUE(city().startOpenFunBuild(type, pos, 0, 0, false));
        skip(3);
        return sent.count("build.create") == 0;
    }
    static std::string stage() { return KeyValueStore::shared().text("Guide_Fake"); }
};

TEST_F(TutorialBuildingsTest, AreBuiltInTheirOrderWithoutTheServer) {
    logInAt("");
    auto food = state().resourceInfo.food;
    EXPECT_EQ(stage(), "start_1");
    // The infantry camp isn't what the first stage waits for, so it goes to the server like any
    // other building. The sawmill and then the cavalry camp are next in order and stay in the
    // game.
    EXPECT_FALSE(isPlayed(BuildingType::InfantryCamp, 10));
    EXPECT_TRUE(isPlayed(BuildingType::Wood, 26));
    EXPECT_TRUE(isPlayed(BuildingType::CavalryCamp, 11));
    EXPECT_EQ(stage(), "end_2");
    auto& camp = city().getFunbuildById(city().getBuildKey(BuildingType::CavalryCamp, 11));
    EXPECT_EQ(camp.level, 1);
    EXPECT_EQ(camp.uuid, "building_424000_11");
    // A played construction takes no food. The stock may be larger, since the farms go on yielding
    // during the skips.
    EXPECT_GE(state().resourceInfo.food, food);
}

TEST_F(TutorialBuildingsTest, AreNotRepeatedAfterARestart) {
    logInAt("end_2");
    EXPECT_EQ(stage(), "start_3");
    EXPECT_FALSE(isPlayed(BuildingType::CavalryCamp, 11));
}

TEST_F(TutorialBuildingsTest, AreSkippedButForTheLastByWhoHasSoldiers) {
    server.changePlayer(newcomer);
    // Having soldiers makes the tutorial pass over the steps between, so after end_1 the infantry
    // camp is next and leads straight to end_4.
    recordsIn(*server.player()->array("army")).front()->set("free", 5);
    logInAt("end_1");
    EXPECT_TRUE(isPlayed(BuildingType::InfantryCamp, 10));
    EXPECT_EQ(stage(), "end_4");
}

}  // namespace
