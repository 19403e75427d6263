/*
 * Plays a beginner's city with what it yields by itself, to show that prices and needs let him get
 * on. raise and addLevel call each other until everything that a building needs is there; addLevel
 * then waits for wood and food, starts the work and skips past its end. The later tests follow his
 * protection up to the castle level that ends it and compare it with the server's.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"
#include "game/items/ToolController.h"
#include "game/login/InitCommand.h"
#include "game/models/State.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"
#include "tests/game/app/RunningGame.h"

#include <set>

namespace {

/// A player who has just begun. He has what his farm and his sawmill yield, and neither items nor gold to spend.
struct NewcomerTest : RunningGame {
    NewcomerTest() { logInWithoutScene(newcomer); }

    std::set<int> wanted;  // what he builds, and what is needed for that

    void gather(const FunBuildInfo& price) {
        constexpr int mostVisits = 100;
        auto& has = state().resourceInfo;
        // Each visit comes eight hours after the last, and after 100 of them the wait is given up.
        // If the price is still out of reach, the start of the work fails in addLevel and names
        // the building.
        for (int visit = 0; visit < mostVisits && (has.wood < price.wood || has.food < price.food); ++visit) {
            skip(8 * 3600);
            pass(0.1f);
        }
    }
    int freeRoomFor(int type) {
        for (int pos = 0; pos < FunBuildInfo::firstVillagePos; ++pos) {
            auto types = CCCommonUtils::splitString(city().getBuildByPos(pos), ";");
            // A room's text lists the types it can hold, parted by semicolons. The room must be
            // empty as well as fit, and -1 says that there is none.
            if (city().getBuildIdByPos(pos) == 0 && std::ranges::count(types, std::to_string(type)) > 0) return pos;
        }
        return -1;
    }
    /// Lets a building grow, and first all that it needs. Says whether that was possible.
    bool raise(int type, int level) {
        if (city().getMaxLvByType(type) >= level) return true;
        // insert fails when the same type is already being raised further up in the calls. Such a
        // circle of needs would otherwise never end.
        if (!wanted.insert(type).second) {
            ADD_FAILURE() << type << " waits for itself";
            return false;
        }
        bool isPossible = true;
        while (isPossible && city().getMaxLvByType(type) < level) isPossible = addLevel(type);
        wanted.erase(type);
        return isPossible;
    }
    bool addLevel(int type) {
        int key = city().getMaxLvBuildByType(type);
        // A key of 0 means that no such building stands yet, so its row in the tables gives the
        // price. next is a copy and keeps its figures while the raises below change the city.
        FunBuildInfo next = key == 0 ? FunBuildInfo(rowFor(type)) : city().getFunbuildById(key);
        for (auto& need : next.neededBuildings())
            if (!raise(need.id, need.amount)) return false;
        gather(next);
        bool hasBegun = key == 0 ? city().startOpenFunBuild(type, freeRoomFor(type), 0, 0, false)
                                 : city().startUpFunBuild(key, 0, false, 0);
        EXPECT_TRUE(hasBegun) << textFor(next.name) << " stays at level " << next.level;
        pass(0.1f);
        // One second more than the work takes, so that it has ended before the next level is asked
        // for.
        skip(double(next.secondsOfWork()) + 1);
        return hasBegun;
    }
};

TEST_F(NewcomerTest, CanRaiseAGreatCastleAndFillItsRooms) {
    constexpr int goal = 15;
    constexpr int64_t day = 86400;
    auto start = gameTime();
    // Farm and sawmill go first at each level, so that the yield grows before the castle's price
    // does.
    for (int level = 2; level <= goal; ++level)
        for (int type : {BuildingType::Food, BuildingType::Wood, BuildingType::Main})
            ASSERT_TRUE(raise(type, std::min(level, goal)));
    EXPECT_EQ(city().getMainCityLv(), goal);
    EXPECT_LT((gameTime() - start) / day, 60) << "without any help";

    for (int room = 0; room < FunBuildInfo::firstVillagePos; ++room)
        for (auto& type : CCCommonUtils::splitString(city().getBuildByPos(room), ";"))
            ASSERT_TRUE(raise(engine::intOf(type), 1)) << "room " << room;

    using namespace BuildingType;
    for (int type : {Main, Hospital, Stone, WarHall, Embassy, Storehouse, Iron, Wall, Wood, Forts}) {
        auto& building = city().getFunbuildById(city().getMaxLvBuildByType(type));
        EXPECT_FALSE(NextLevelBenefits(building).rows.empty()) << textFor(building.name) << " promises nothing";
    }
    EXPECT_EQ(player().gold, server.player()->dictionary("user")->integer64("gold"));
}

TEST_F(NewcomerTest, HisCastleOutgrowsHisShieldAndHisFirstWallIsWhole) {
    // A year outlasts the whole game played here, so nothing but the castle's level can end the
    // protection. Server and game both get the same end.
    int64_t end = ServerTime::now() + 365 * 24 * ServerTime::hour;
    server.player()->dictionary("effectState")->set("500003", end);
    player().protectEndTime = double(end);
    for (int level = 2; level < state().shieldBase2; ++level)
        for (int type : {BuildingType::Food, BuildingType::Wood, BuildingType::Wall, BuildingType::Main})
            ASSERT_TRUE(raise(type, level - (type == BuildingType::Wall)));
    EXPECT_GT(player().protectEndTime, 0);
    EXPECT_THAT((std::array{CityFire::defence(), CityFire::fullDefence()}), testing::Each(mostDefence(server)));

    ASSERT_TRUE(raise(BuildingType::Main, state().shieldBase2));
    EXPECT_EQ(player().protectEndTime, 0);
    EXPECT_EQ(shieldEndOf(server, server.uid()), 0);
}

TEST_F(NewcomerTest, AShieldFromAnItemOutlastsThatLevel) {
    constexpr int shield = 200601;
    // Level 2 now ends the protection. The new InitCommand brings this setting and the item to the
    // game before the item is used.
    server.player()->dictionary("dataConfig")->set("shield_base_2", 2);
    ServerCity(server).addItem(shield, 1);
    deliver(new InitCommand);
    ASSERT_TRUE(tools().useTool(shield));
    pass(0.2f);
    for (int type : {BuildingType::Food, BuildingType::Wood, BuildingType::Wall}) ASSERT_TRUE(raise(type, 1));
    ASSERT_TRUE(raise(BuildingType::Main, 2));
    // The same step set the end to 0 in the test above. Here the item's shield remains, and the
    // game and the server must agree on its end.
    EXPECT_GT(player().protectEndTime, 0);
    EXPECT_EQ(player().protectEndTime, shieldEndOf(server, server.uid()));
}

}  // namespace
