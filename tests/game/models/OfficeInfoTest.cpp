/*
 * Fills office, medal and reward records from small rows and checks how texts, numbers and times
 * are converted. Each test brings its own data, and the models are also read twice or have their
 * source changed, to show what they keep for themselves.
 */
#include "game/models/items/RewardInfo.h"
#include "game/models/quests/AchievementInfo.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "host/server/Records.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

TEST(OfficeInfo, ReadsItsRow) {
    TestTables tables("", "title=Jester\n");
    auto* row = recordOf({{"id", "216009"}, {"name", "title"}});
    row->set("tips", "a;b;c");
    row->set("appointTime", "5000000000000");
    auto* office = OfficeInfo::create();
    // A null row must be accepted and leave the office usable for the next reading.
    office->parse(nullptr);
    office->parse(row);
    EXPECT_EQ(office->name, "Jester");
    EXPECT_EQ(office->tips.size(), 3u);
    EXPECT_TRUE(office->params.empty());
    EXPECT_TRUE(office->isServant);
    EXPECT_EQ(office->appointTime, state().changeTime(5'000'000'000));

    // The id alone decides who is a servant: 216009 is one, 216008 is not. Reading again must
    // replace the three tips, not make them six.
    row->set("id", "216008");
    office->parse(row);
    EXPECT_FALSE(office->isServant);
    EXPECT_EQ(office->tips.size(), 3u);
}

TEST(MedalInfo, IsFoundByItsId) {
    TestTables tables(R"(<Group id="medal"><ItemSpec id="7" name="m" icon_main="x" icon_sub="2" achievement="3"/></Group>)",
                      "m=Builder\n");
    MedalInfo medal;
    // The row has no level, so initData has to leave this one alone.
    medal.level = 4;
    medal.initData("7");
    EXPECT_EQ(medal.id, 7);
    EXPECT_EQ(medal.name, "Builder");
    EXPECT_EQ(medal.iconMain, "x.png");
    EXPECT_EQ(medal.iconSub, 2);
    EXPECT_EQ(medal.level, 4);
}

TEST(RewardInfo, TheCalendarKeepsItsOwnLists) {
    auto* rewards = Array::create();
    rewards->add("wood");
    auto* data = recordOf({{"day", "3"}, {"reward", rewards}});
    Ref<DailyRwdInfo> day = make<DailyRwdInfo>(data);
    Ref<TimeExInfo> exchange = make<TimeExInfo>(rewards, 60);
    // Emptying the source list shows that both records hold lists of their own; with a shared list
    // "wood" would be gone. A missing vipReward becomes an empty list, not null.
    rewards->clear();
    EXPECT_EQ(day->day, 3);
    EXPECT_EQ(day->reward->text(0), "wood");
    EXPECT_TRUE(day->vipReward->empty());
    EXPECT_EQ(exchange->items->text(0), "wood");
}

}  // namespace
