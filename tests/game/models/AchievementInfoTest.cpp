/*
 * Checks how achievements and daily tasks turn table rows and server records into a description, a
 * state and a visible flag. The fixture supplies a small achievement table with its texts and can
 * set the castle's level, which decides when achievement 7 shows. The tests feed records to the
 * update methods in order, since later updates build on what earlier ones left. Daily tasks are
 * tested without the fixture.
 */
#include "game/models/quests/AchievementInfo.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/quests/News.h"
#include "host/server/Records.h"
#include "tests/game/app/Journal.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

class AchievementInfoTest : public StateTest {
protected:
    static Dictionary* entry(const char* num, const char* state) {
        return recordOf({{"id", "7"}, {"num", num}, {"state", state}});
    }
    static void setCastle(int level) {
        auto& castle = state().imperialInfo[400000000];
        castle.type = BuildingType::Main;
        castle.level = level;
    }

    // Only row 7 has a show level, and its para1 of 1500 is the target the tests below count
    // towards. The target of row 10 does not fit in 32 bits.
    TestTables tables{R"(<Group id="achievement">
                           <ItemSpec id="7" series="2" type="title" dialog="ask" para1="1500" show="5"/>
                           <ItemSpec id="8" dialog="ask" para1="999"/>
                           <ItemSpec id="9" dialog="ask" para1="2000000"/>
                           <ItemSpec id="10" dialog="ask" para1="9000000000"/>
                           <ItemSpec id="260135" dialog="ask" para1="3" time="noon"/>
                           <ItemSpec id="260136" dialog="both" para1="2000" time="noon"/>
                         </Group>)",
                      "title=Hunter\nask=Hunt {0}\nboth={0}: {1}\n"};
};

TEST_F(AchievementInfoTest, SaysWhatItAsksFor) {
    // A row with a time puts the time into {0} and the number into {1}. So 260135, whose text has
    // only {0}, never shows its 3, while 260136 shows both.
    const std::pair<const char*, const char*> cases[] = {{"7", "Hunt 1,500"},     {"8", "Hunt 999"},
                                                         {"9", "Hunt 2,000,000"}, {"10", "Hunt 9,000,000,000"},
                                                         {"260135", "Hunt noon"}, {"260136", "noon: 2,000"}};
    for (auto& [id, description] : cases) {
        AchievementInfo achievement;
        achievement.initData(id);
        EXPECT_EQ(achievement.description, description);
    }
}

TEST_F(AchievementInfoTest, EnoughIsReachedUnlessItWasClaimed) {
    struct Case {
        const char *num, *state;
        int expected;
    };
    // The target is 1500: 1499 leaves state 0 and 1500 raises it to 1, although the server says 0
    // both times. A state of 2 from the server is not lowered to 1 by the full count.
    for (auto& [num, state, expected] : {Case{"1499", "0", 0}, Case{"1500", "0", 1}, Case{"1500", "2", 2}}) {
        AchievementInfo achievement;
        achievement.updateData(entry(num, state));
        EXPECT_EQ(achievement.state, expected) << num;
        EXPECT_EQ(achievement.name, "Hunter");
    }
}

TEST_F(AchievementInfoTest, KeepsItsProgressWhenTheServerTellsNone) {
    AchievementInfo achievement;
    achievement.updateData(recordOf({{"id", "10"}, {"num", "8000000000"}}));
    // This record has no num, so the 8,000,000,000 from the first one must survive rather than
    // fall to 0.
    achievement.updateData(recordOf({{"id", "10"}, {"state", 0}}));
    EXPECT_EQ(achievement.num, 8e9);
    EXPECT_EQ(achievement.target, 9e9);
}

TEST_F(AchievementInfoTest, ShowsOnceTheCastleIsLargeEnough) {
    Newsreader posted;
    AchievementInfo achievement;
    // One level below the show="5" of row 7, so the achievement stays hidden, yet its progress is
    // still counted.
    setCastle(4);
    achievement.updateData(entry("0", "0"));
    EXPECT_FALSE(achievement.visible);
    achievement.updateNumData(entry("20", "0"));
    EXPECT_EQ(achievement.num, 20);
    EXPECT_EQ(achievement.state, 0);

    setCastle(5);
    // The return value tells whether the flag changed, not whether it is set, so the second call
    // gives false while the achievement stays visible.
    EXPECT_TRUE(achievement.refreshVisibleFlag());
    EXPECT_FALSE(achievement.refreshVisibleFlag());
    // Both counts are past 1500, but the news is counted over the whole test and must have been
    // posted once in all.
    achievement.updateNumData(entry("1500", "0"));
    achievement.updateNumData(entry("1600", "0"));
    EXPECT_EQ(achievement.state, 1);
    EXPECT_EQ(posted.count(News::achievementShown), 1);
}

TEST(DailyActiveItemInfo, CountsAsDoneOnceAllTimesAreMade) {
    auto* data = recordOf({{"totalTimes", "3"}, {"times", "2"}, {"hasCom", "1"}});
    DailyActiveItemInfo task;
    task.initData(Dictionary::create());
    EXPECT_EQ(task.pic, "");
    task.updateData(data, true);
    // The counts outweigh the server's own flag: 2 of 3 times is not done although hasCom came as
    // 1.
    EXPECT_EQ(task.hasCom, 0);
    data->set("times", "3");
    task.updateData(data, false);
    EXPECT_EQ(task.hasCom, 1);
    EXPECT_FALSE(task.newlyCompleted);
    // The second argument decides whether completion may count as new. The same data passed with
    // false completed the task without marking it, and with true marks it even though hasCom was
    // already 1.
    task.updateData(data, true);
    EXPECT_TRUE(task.newlyCompleted);
}

}  // namespace
