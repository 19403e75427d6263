/*
 * Sends partial player records and checks what changes in the player and in the bonuses kept in
 * the shared state. Lord level and VIP points are turned into bonus maps through the small tables
 * below, and only the own player's record may do that. The remaining tests cover power sums,
 * pictures and the statistics looked up by key.
 */
#include "engine/system/Json.h"
#include "game/common/VipUtil.h"
#include "game/lord/PlayerNews.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

// An effect is a list of "id;value" pairs split by bars. At lord level 3 the first two skills are
// open, and their values add up: effect 100 gets 5+7+5+7 = 24 and effect 101 gets 2+2 = 4, while
// the lone "102" has no value and is ignored. VIP rows don't add up: 299 points use the row of
// 100, where the later 68;4 replaces 68;2.
constexpr auto groups = R"(
<Group id="vip">
  <ItemSpec id="7000" point="0" effect="50;5"/>
  <ItemSpec id="7001" point="100" effect="50;10|68;2;9|68;4"/>
  <ItemSpec id="7002" point="300" effect="50;20"/>
</Group>
<Group id="playSkill">
  <ItemSpec id="1" unLockLevel="2" effect="100;5|100;7|101;2"/>
  <ItemSpec id="2" unLockLevel="3" effect="100;5|100;7|101;2|102"/>
  <ItemSpec id="3" unLockLevel="9" effect="100;1000"/>
</Group>)";

class PlayerInfoTest : public StateTest {
protected:
    PlayerInfoTest() { player().uid = "me"; }

    TestTables tables{groups, ""};
};

TEST_F(PlayerInfoTest, AReplyChangesWhatItNamesAndAlwaysTheEquipment) {
    player().name = "Ada";
    player().buildingPower = 100;
    player().equip = {1000100};
    // The name isn't in the reply and stays, but missing equipment means that nothing is worn. The
    // total before the change, 100, is kept beside the new one.
    player().updateInfo(recordOf({{"sciencePower", "5000000000"}}));
    EXPECT_EQ(player().name, "Ada");
    EXPECT_TRUE(player().equip.empty());
    EXPECT_EQ(player().lastTotalPower, 100);
    EXPECT_EQ(player().totalPower, 5'000'000'100);

    player().updateInfo(parseJsonDictionary(R"({"playerName": "Bea", "equip": [{"itemId": "1000203"}, "no equipment"]})"));
    EXPECT_EQ(player().name, "Bea");
    EXPECT_EQ(player().equip, std::vector{1000203});
}

TEST_F(PlayerInfoTest, ThereIsAlwaysAPicture) {
    EXPECT_EQ(player().getPic(), "g044.png");
    // Both a missing picture and "0" lead to g044.
    player().updateInfo(recordOf({{"pic", "0"}}));
    EXPECT_EQ(player().pic, "g044");
    player().updateInfo(recordOf({{"pic", "g008"}}));
    EXPECT_EQ(player().getBodyPic(), "g008_middle.png");
}

TEST_F(PlayerInfoTest, LordLevelBonusesFollowTheOwnRecordOnly) {
    takeNewsOfPlayer(recordOf({{"level", "3"}}));
    EXPECT_EQ(state().lordLevelEffect, (std::map<int, int>{{100, 24}, {101, 4}}));

    // Level 30 would open all three skills, so the bonus would change if another player's record
    // were let through.
    Ref<PlayerInfo> other = make<PlayerInfo>();
    other->updateInfo(recordOf({{"level", "30"}}));
    EXPECT_EQ(state().lordLevelEffect[100], 24);
}

TEST_F(PlayerInfoTest, VipBonusesGrowWithTheOwnPoints) {
    takeNewsOfPlayer(recordOf({{"score", "299"}}));
    EXPECT_EQ(state().vipEffect, (std::map<int, int>{{50, 10}, {68, 4}}));

    // With 300 points this player reaches the next row, whose value is 20. The state must stay at
    // the 10 of the own player.
    Ref<PlayerInfo> other = make<PlayerInfo>();
    other->uid = "other";
    other->updateInfo(recordOf({{"score", "300"}}));
    EXPECT_EQ(state().vipEffect[50], 10);

    // Loads the three VIP rows. A score of 300 reaches all of their limits, 0, 100 and 300, and -1
    // reaches none.
    player().updateVipEffect(true);
    EXPECT_EQ(state().vipItems.size(), 3u);
    EXPECT_EQ(VipUtil::getVipLevel(300), 3);
    EXPECT_EQ(VipUtil::getVipLevel(-1), 0);
}

TEST_F(PlayerInfoTest, NamesItsStatistics) {
    // Without any battle the rate is 0 instead of a division by zero. Later 3 wins of 4 give 75.
    EXPECT_EQ(player().getAttributeByKey("win_rate"), 0);
    player().battleWin = 3;
    player().battleLose = 1;
    player().playerPower = 7.9;
    player().heroPower = 1000;  // not part of the sum that players read
    player().fortPower = 5'000'000'000;
    // Fractions are cut, so 7.9 counts as 7 in the sum too. An unknown key gives -1.
    const std::pair<const char*, int64_t> cases[] = {
        {"war_win", 3}, {"win_rate", 75}, {"power_lord", 7}, {"power_trap", 5'000'000'000}, {"power_sum", 5'000'000'007},
        {"hero", -1},
    };
    for (auto& [key, value] : cases) EXPECT_EQ(player().getAttributeByKey(key), value) << key;
    // The sum drops far below zero here and is raised to 0.
    player().fortPower = -1e12;
    EXPECT_EQ(player().getTotalPower(), 0);
}

}  // namespace
