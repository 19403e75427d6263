/*
 * Checks the shared game state that outlives single screens: what a log-out clears, what the
 * channel allows, and rules for text input, random numbers, villages, militia and VIP. The tests
 * set fields of state(), player() or world() directly and then ask the matching question. Since
 * this state is shared, some tests put back what they changed.
 */
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"
#include "tests/game/StateTest.h"

#include <ctime>

namespace {

using GlobalDataTest = StateTest;

TEST_F(GlobalDataTest, ALogOutForgetsEverything) {
    state().isInitFinish = true;
    state().allQueuesInfo[7] = QueueInfo();
    state().sweepRewards->add("gold");
    player().gold = 5;

    // state() and player() are asked again after this call, so the checks see what holds after the
    // purge.
    GlobalData::purgeData();
    EXPECT_FALSE(state().isInitFinish);
    EXPECT_TRUE(state().allQueuesInfo.empty());
    EXPECT_TRUE(state().sweepRewards->empty());
    EXPECT_EQ(player().gold, 0);
    EXPECT_EQ(state().territorySelectedIndex, -1);
}

TEST_F(GlobalDataTest, TheChannelDecidesWhatPlayersCanDo) {
    struct Case {
        const char* channel;
        bool china, needsLogin, cannotSwitch, google;
    };
    // The prefix alone is not enough: "cn_" counts as nothing, "cn1" is Chinese without a login,
    // and "cn_x" also needs one. "common" merely forbids switching accounts.
    const Case cases[] = {
        {"", false, false, false, false},      {"market_global", false, false, false, true},
        {"cn1", true, false, false, false},    {"cn_", false, false, false, false},
        {"cn_x", true, true, true, false},     {"tencent", true, true, true, false},
        {"common", false, false, true, false},
    };
    for (auto& [channel, china, needsLogin, cannotSwitch, google] : cases) {
        SCOPED_TRACE(channel);
        state().analyticID = channel;
        EXPECT_EQ(state().isChinaPlatForm(), china);
        EXPECT_EQ(state().needLogin(), needsLogin);
        EXPECT_EQ(state().cantSwtichAccount(), cannotSwitch);
        EXPECT_EQ(GlobalData::isGoogle(), google);
    }
}

TEST_F(GlobalDataTest, InputCountsCharactersNotBytes) {
    // Characters of two, three or four bytes count as one, so the 7 bytes of "é😀!" give 3. The
    // bytes E2 80 86 form a character that counts for nothing, and a lead byte cut off at the end
    // still counts as one.
    const std::pair<std::string, int> cases[] = {
        {"abc", 3}, {"城堡", 2}, {"\xE2\x80\x86", 0}, {"é😀!", 3}, {std::string(200, 'x'), 200}, {"a\xE5", 2},
    };
    for (auto& [text, length] : cases) EXPECT_EQ(state().getInputStrLength(text), length) << text;
    EXPECT_TRUE(state().checkIsHaveEnter("a\rb"));
    EXPECT_FALSE(state().checkIsHaveEnter("a b"));
}

TEST_F(GlobalDataTest, RandomNumbersStayBelowTheUpperEnd) {
    // Repeated because one draw could fall inside the range by luck. The lower end can come up,
    // the upper cannot.
    for (int i = 0; i < 50; ++i) {
        EXPECT_EQ(state().getRand(5, 6), 5);
        int number = state().getRand(-3, 3);
        EXPECT_TRUE(number >= -3 && number < 3);
    }
    // An empty range gives its lower end.
    EXPECT_EQ(state().getRand(5, 5), 5);
}

TEST_F(GlobalDataTest, VillagesOpenWithTheCastle) {
    state().villageOpenLevel1 = 5;
    state().villageOpenLevel2 = 10;
    state().villageOpenLevel3 = 15;
    auto& castle = state().imperialInfo[400000000];
    castle.type = BuildingType::Main;
    // One village opens at each of the levels 5, 10 and 15: level 14 has passed two of them and
    // level 30 all three.
    for (auto [level, count] : {std::pair{4, 0}, {5, 1}, {14, 2}, {30, 3}}) {
        castle.level = level;
        EXPECT_EQ(GlobalData::getVillageMaxSize(), count) << level;
    }
    for (int pos : {19, 20, 29, 30}) state().imperialInfo[406000000 + pos].pos = pos;
    // Those at 19 and 29 are built, yet the count is 1, so the position matters as well as the
    // uuid.
    state().imperialInfo[406000019].uuid = state().imperialInfo[406000029].uuid = "built";
    EXPECT_EQ(GlobalData::getVillageCurrentNum(), 1);
}

TEST_F(GlobalDataTest, MilitiaComeAtTheirHours) {
    // The ranges are minutes of the day, 8 to 9 and 20 to 21 o'clock, and the broken one is
    // skipped. At 8:30, minute 510, the first is open and the next starts at 1200. At 20:30 none
    // follows, which gives 0.
    state().militiaTimes = "480-540|broken|1200-1260";
    struct Case {
        int hour;
        double next;
        bool canCollect;
    };
    for (auto& [hour, next, canCollect] :
         {Case{7, 480, false}, Case{8, 1200, true}, Case{10, 1200, false}, Case{20, 0, true}, Case{22, 0, false}}) {
        SCOPED_TRACE(hour);
        std::tm time{};
        time.tm_year = 126;
        time.tm_mday = 5;
        time.tm_hour = hour;
        time.tm_min = 30;
        // Lets mktime find out about summer time itself, so the hour stays the local one that was
        // asked for.
        time.tm_isdst = -1;
        world().resetTime(double(std::mktime(&time)) * 1000);
        EXPECT_EQ(state().nextGetMilitiaMan(), next);
        EXPECT_EQ(state().isCanGetMilitiaMan(), canCollect);
        // A last collection ahead of the map's clock blocks the militia even during their hours;
        // -1 clears it for the next case.
        world().lastMilitiaTime = mapTime() + 5000;
        EXPECT_FALSE(state().isCanGetMilitiaMan());
        world().lastMilitiaTime = -1;
    }
    // Puts the world's clock back to the real time after the loop has moved it.
    world().resetTime(double(std::time(nullptr)) * 1000);
}

TEST_F(GlobalDataTest, VipOpensWithAnItemOnceItIsOver) {
    EXPECT_FALSE(GlobalData::checkVipCanOpen());
    toolOf(200372).CNT = 1;
    EXPECT_TRUE(GlobalData::checkVipCanOpen());
    // A VIP time that still runs rules out opening, although the item is there.
    player().vipEndTime = gameTime() + 60;
    EXPECT_FALSE(GlobalData::checkVipCanOpen());
    toolOf(200372).CNT = 0;
}

}  // namespace
