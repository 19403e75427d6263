#include "game/models/GlobalData.h"

#include <gtest/gtest.h>

namespace {

class GlobalDataTest : public testing::Test {
protected:
    void TearDown() override { GlobalData::purgeData(); }
    GlobalData& state = *GlobalData::shared();
};

TEST_F(GlobalDataTest, ALogOutForgetsEverything) {
    state.isInitFinish = true;
    state.allQueuesInfo[7] = QueueInfo();
    state.sweepRewards->add("gold");
    state.playerInfo.gold = 5;

    GlobalData::purgeData();
    auto* fresh = GlobalData::shared();
    EXPECT_FALSE(fresh->isInitFinish);
    EXPECT_TRUE(fresh->allQueuesInfo.empty());
    EXPECT_TRUE(fresh->sweepRewards->empty());
    EXPECT_EQ(fresh->playerInfo.gold, 0);
    EXPECT_EQ(fresh->territorySelectedIndex, -1);
}

TEST_F(GlobalDataTest, TheChannelDecidesWhatPlayersCanDo) {
    struct Case {
        const char* channel;
        bool china, needsLogin, cannotSwitch, google;
    };
    const Case cases[] = {
        {"", false, false, false, false},       {"market_global", false, false, false, true},
        {"cn1", true, false, false, false},     {"cn_", false, false, false, false},
        {"cn_x", true, true, true, false},      {"tencent", true, true, true, false},
        {"common", false, false, true, false},
    };
    for (auto& [channel, china, needsLogin, cannotSwitch, google] : cases) {
        SCOPED_TRACE(channel);
        state.analyticID = channel;
        EXPECT_EQ(state.isChinaPlatForm(), china);
        EXPECT_EQ(state.needLogin(), needsLogin);
        EXPECT_EQ(state.cantSwtichAccount(), cannotSwitch);
        EXPECT_EQ(GlobalData::isGoogle(), google);
    }
}

TEST_F(GlobalDataTest, InputCountsCharactersNotBytes) {
    const std::pair<std::string, int> cases[] = {
        {"abc", 3}, {"城堡", 2}, {"\xE2\x80\x86", 0}, {"é😀!", 3}, {std::string(200, 'x'), 200}, {"a\xE5", 2},
    };
    for (auto& [text, length] : cases) EXPECT_EQ(state.getInputStrLength(text), length) << text;
    EXPECT_TRUE(state.checkIsHaveEnter("a\rb"));
    EXPECT_FALSE(state.checkIsHaveEnter("a b"));
}

TEST_F(GlobalDataTest, RandomNumbersStayBelowTheUpperEnd) {
    for (int i = 0; i < 50; ++i) {
        EXPECT_EQ(state.getRand(5, 6), 5);
        int number = state.getRand(-3, 3);
        EXPECT_TRUE(number >= -3 && number < 3);
    }
    EXPECT_EQ(state.getRand(5, 5), 5);
}

}  // namespace
