#include "game/events/ActivityController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "host/server/Records.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

Dictionary* prize(const char* type, const char* value) {
    auto* result = Dictionary::create();
    result->set("type", type);
    result->set("value", value);
    return result;
}

TEST(ActivityInfo, TheLevelDecidesStepsAndPrizes) {
    auto* prizes = Dictionary::create();
    prizes->set("lv0", listOf({listOf({prize("0", "10")}), listOf({prize("0", "20")})}));
    prizes->set("lv2",
                listOf({listOf({prize("5", "1"), prize("4", "2")}), listOf({prize("5", "3")}), listOf({prize("5", "4")})}));
    auto* data = Dictionary::create();
    data->set("lv", "5;10;15");
    data->set("scoreRange", "100;200|300|500;900");
    data->set("prize", prizes);
    data->set("action", "1;50|2;70");
    struct Case {
        const char* level;
        int firstScore;
        size_t scores, rewards;
    };
    for (auto& [level, firstScore, scores, rewards] :
         {Case{"3", 100, 2, 2}, Case{"5", 300, 1, 0}, Case{"10", 500, 2, 3}, Case{"20", 500, 2, 3}}) {
        SCOPED_TRACE(level);
        data->set("level", level);
        ActivityInfo activity;
        activity.parse(data);
        ASSERT_EQ(activity.scores->size(), scores);
        EXPECT_EQ(activity.scores->integer(0), firstScore);
        EXPECT_EQ(activity.rewards->size(), rewards);  // steps without points have no prize
        EXPECT_EQ(activity.actions, (std::map<int, int>{{1, 50}, {2, 70}}));
    }
    ActivityInfo activity;
    activity.parse(data);
    EXPECT_EQ(activity.rewards->dictionary(2)->integer("need"), 900);
    EXPECT_EQ(activity.rewards->dictionary(1)->text("value"), "2");

    ActivityInfo empty;
    empty.parse(Dictionary::create());
    EXPECT_TRUE(empty.scores->empty());
    EXPECT_TRUE(empty.board->empty());
}

TEST(ActivityEventObj, ASiegeTellsItsTimes) {
    TestTables tables(R"(<Group id="activity"><ItemSpec id="7" name="n" desc="d" type="3" sort="4"/></Group>)",
                      "n=Siege\nd=Hold out\n");
    auto* data = Dictionary::create();
    data->set("id", "7");
    data->set("siegeST", "5000000000000");
    ActivityEventObj event;
    event.parse(nullptr);
    event.parse(data);
    EXPECT_EQ(event.name, "Siege");
    EXPECT_EQ(event.desc, "Hold out");
    EXPECT_EQ(event.popup, -1);
    EXPECT_TRUE(event.reward->empty());
    EXPECT_EQ(event.toDic()->text("sort"), "4");
    EXPECT_EQ(event.toDic()->text("descDia"), "d");
    EXPECT_EQ(events().allianceActivity.siegeST, state().changeTime(5'000'000'000));
    GlobalData::purgeData();
}

TEST(ActivityEventInfo, CountsPhasesFromOneAndPrefersTheAlliancesPrizes) {
    auto* data = Dictionary::create();
    data->set("maxPhase", "4");
    data->set("totalRankReward", listOf({prize("0", "1")}));
    data->set("allianceRankReward", listOf({prize("0", "1"), prize("0", "2")}));
    ActivityEventInfo event;
    event.parse(data);
    EXPECT_EQ(event.curPhase, 1);
    EXPECT_EQ(event.maxPhase, 5);
    EXPECT_EQ(event.totalRankReward->size(), 2u);
    EXPECT_TRUE(event.rankReward->empty());
    event.reset();
    EXPECT_EQ(event.maxPhase, 0);
    EXPECT_TRUE(event.totalRankReward->empty());
}

TEST(ActivityNewEventInfo, WritesItsLine) {
    TestTables tables("", "S000158={0}/{1}\nS000150=Rush\nS000162={0}/{1}/{2}\nW000101=Lions\nS000281=[{0}]\nS000164={0}/{1}\n");
    struct Case {
        const char* type;
        std::vector<const char*> params;
        const char* line;
    };
    const Case cases[] = {{"0", {"1", "soon"}, "Rush/soon"},
                          {"4", {"Ada", "2", "9"}, "Ada/Lions/"},
                          {"6", {"Ada", "Keep"}, "Ada/Keep"},
                          {"9", {"1", "2"}, "[]"},
                          {"11", {"1"}, ""}};
    for (auto& [type, params, line] : cases) {
        auto* data = Dictionary::create();
        auto* texts = Array::create();
        for (auto* param : params) texts->add(param);
        data->set("t", type);
        data->set("p", texts);
        ActivityNewEventInfo news;
        news.parse(data);
        EXPECT_EQ(news.getContent(), line) << type;
    }
}

}  // namespace
