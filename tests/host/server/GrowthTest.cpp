/*
 * Checks what the game offers after months: lords who have grown along with the kingdom, and
 * castle levels that take weeks. The first test asks for all lords before and after 200 days on a
 * clock set by hand, and counts those near to a castle's level. The second uses only the tables,
 * adding up building times and looking for the matching quests.
 */
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "host/server/Levels.h"
#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerTime.h"

#include <gtest/gtest.h>

using namespace engine;

// What a player finds who has been here for months.

namespace {

// The bound for castles and lords alike.
constexpr int highestCastle = 30;

struct GrowthTest : testing::Test {
    GrowthTest() { Clock::shared().setWallTime(1'700'000'000'000); }
    ~GrowthTest() override { Clock::shared().followSystem(); }

    /// Strangers who would march against a castle of this level in the strongest alliance.
    auto rivalsOf(int castleLevel) {
        constexpr auto strongest = "al_sun";
        return std::ranges::count_if(allLords(server), [&](const Lord& lord) {
            return lord.isMadeUp && lord.allianceId != strongest && std::abs(lord.castleLevel - castleLevel) <= 3;
        });
    }

    PracticeServer server;
};

TEST_F(GrowthTest, TheLordsOfTheKingdomGrowWithIt) {
    // The game begins with this log in, so the 200 days below are counted from it.
    server.logInData();
    auto before = allLords(server);
    int beginners = int(rivalsOf(3));
    EXPECT_GT(beginners, 0);
    EXPECT_EQ(rivalsOf(highestCastle), 0);

    Clock::shared().step(200 * 86400);
    EXPECT_GT(rivalsOf(highestCastle), 3) << "also for those who live with the strongest";
    EXPECT_GT(rivalsOf(3), beginners / 2) << "a newcomer still meets his like";
    // No level may be a gap in which a growing player finds nobody to march against.
    for (int castle = 1; castle <= highestCastle; ++castle) EXPECT_GT(rivalsOf(castle), 0) << castle;
    auto after = allLords(server);
    // Lords are compared by their index, so both lists must name them in the same order. The first
    // entry is left out.
    for (size_t i = 1; i < after.size(); ++i) {
        EXPECT_LE(std::max(after[i].castleLevel, after[i].level), highestCastle) << after[i].name;
        EXPECT_GE(after[i].power, before[i].power) << after[i].name;
        EXPECT_EQ(after[i].point, before[i].point) << after[i].name;
    }
}

TEST_F(GrowthTest, TheLastLevelsOfACastleTakeWeeksAndEachHasItsQuest) {
    int64_t seconds = 0;
    // A building's time is that of its next level, so 25 to 29 cover the steps to 26 up to 30.
    // Castle and wall together make ten building times.
    for (int level = 25; level < highestCastle; ++level) {
        for (int type : {BuildingType::Main, BuildingType::Wall}) {
            auto* building = recordOf({{"itemId", type}, {"level", level}});
            describeBuilding(*building);
            seconds += building->integer64("time");
        }
        // The quest is sought by the level reached: for a castle of 25, the row with para2 26.
        bool hasQuest = std::ranges::any_of(recordsIn(*groupFor("quest")), [&](auto& row) {
            return row->integer("type") == QuestType::Main && row->integer("type2") == BuildingType::Main &&
                   row->integer("para2") == level + 1;
        });
        EXPECT_TRUE(hasQuest) << level + 1;
    }
    // Whole days, rounded down: at least 15 and at most 59.
    EXPECT_GT(seconds / 86400, 14);
    EXPECT_LT(seconds / 86400, 60);
}

}  // namespace
