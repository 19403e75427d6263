/*
 * Checks how event records from the server are parsed into steps, prizes, phases and lines of
 * news. Most inputs are JSON text or small records, and the expected values show which parts come
 * from the record, which from the table and which are defaults. The siege test also goes through
 * the shared events() controller, so it needs the state fixture. Empty input must leave usable
 * empty lists, not null ones.
 */
#include "engine/system/Json.h"
#include "game/events/ActivityController.h"
#include "game/models/quests/ActivityInfo.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

// The number of lv bounds reached picks the score range and the matching prize list, with the last
// range as the limit. Level 3 reaches none and takes 100;200, level 5 takes 300, level 10 takes
// 500;900, and level 20 reaches all three bounds but stays on 500;900.
TEST(ActivityInfo, TheLevelDecidesStepsAndPrizes) {
    auto* data = parseJsonDictionary(R"({"lv": "5;10;15", "scoreRange": "100;200|300|500;900", "action": "1;50|2;70", "prize": {
        "lv0": [[{"type": "0", "value": "10"}], [{"type": "0", "value": "20"}]],
        "lv2": [[{"type": "5", "value": "1"}, {"type": "4", "value": "2"}], [{"type": "5", "value": "3"}],
                [{"type": "5", "value": "4"}]]}})");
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
        // For lv2 the first two steps hold 2 and 1 prizes, which makes 3; the third step has no
        // score and is left out. Level 5 would need lv1, which the data lack, so it has none.
        EXPECT_EQ(activity.rewards->size(), rewards);  // steps without points have no prize
        EXPECT_EQ(activity.actions, (std::map<int, int>{{1, 50}, {2, 70}}));
    }
    // The data still hold level 20 from the last case. Prizes lie in one flat list, so index 1 is
    // the second prize of the first step and index 2 belongs to the step that needs 900.
    ActivityInfo activity;
    activity.parse(data);
    EXPECT_EQ(activity.rewards->dictionary(2)->integer("need"), 900);
    EXPECT_EQ(activity.rewards->dictionary(1)->text("value"), "2");

    ActivityInfo empty;
    empty.parse(Dictionary::create());
    EXPECT_TRUE(empty.scores->empty());
    EXPECT_TRUE(empty.board->empty());
}

using ActivityEventObjTest = StateTest;

TEST_F(ActivityEventObjTest, AnAlliancesSiegeIsKnownFromTheList) {
    TestTables tables(R"(<Group id="activity"><ItemSpec id="7" name="n" desc="d" type="3" sort="4"/></Group>)",
                      "n=Siege\nd=Hold out\n");
    ActivityEventObj event;
    event.parse(nullptr);
    // The record gives only an id and a start in milliseconds; name, description and sort come
    // from the table row. The fields hold translated texts, while toDic keeps the raw key "d".
    auto* news = recordOf({{"id", "7"}, {"siegeST", "5000000000000"}});
    event.parse(news);
    EXPECT_EQ(event.name, "Siege");
    EXPECT_EQ(event.desc, "Hold out");
    EXPECT_EQ(event.popup, -1);
    EXPECT_TRUE(event.reward->empty());
    EXPECT_EQ(event.toDic()->text("sort"), "4");
    EXPECT_EQ(event.toDic()->text("descDia"), "d");

    // Parsing the list also passes the start on to the alliance's siege, turned from milliseconds
    // into seconds and then into the game's time.
    events().paraseEventObj(listOf({news}));
    EXPECT_EQ(events().allianceActivity.siegeST, state().changeTime(5'000'000'000)) << "the alliance's siege begins then";
}

TEST(ActivityEventInfo, CountsPhasesFromOneAndPrefersTheAlliancesPrizes) {
    ActivityEventInfo event;
    event.parse(parseJsonDictionary(R"({"maxPhase": "4", "totalRankReward": [{"type": "0", "value": "1"}],
        "allianceRankReward": [{"type": "0", "value": "1"}, {"type": "0", "value": "2"}]})"));
    EXPECT_EQ(event.curPhase, 1);
    // The server's 4 becomes 5, and a missing current phase becomes 1. After a reset maxPhase is
    // plain 0.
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
        const char* params;
        const char* line;
    };
    // Each type picks its own text and its own reading of the parameters. Type 4 keeps "Ada",
    // turns "2" into Lions and leaves the last place blank because "9" has no text; type 11 gives
    // no line at all.
    const Case cases[] = {{"0", R"(["1", "soon"])", "Rush/soon"},
                          {"4", R"(["Ada", "2", "9"])", "Ada/Lions/"},
                          {"6", R"(["Ada", "Keep"])", "Ada/Keep"},
                          {"9", R"(["1", "2"])", "[]"},
                          {"11", R"(["1"])", ""}};
    for (auto& [type, params, line] : cases) {
        ActivityNewEventInfo news;
        news.parse(recordOf({{"t", type}, {"p", parseJson(params)}}));
        EXPECT_EQ(news.getContent(), line) << type;
    }
}

}  // namespace
