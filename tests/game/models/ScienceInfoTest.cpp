/*
 * Follows research from table rows and server records to levels, conditions and alliance bonuses.
 * The player's own tree is built from the table first, and the server's levels are then laid over
 * it. Alliance research arrives as full records or as short news, and both must leave unnamed
 * values alone, while the bonus map is worked out from all sciences together.
 */
#include "game/models/city/ScienceInfo.h"
#include "game/research/ScienceController.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

class ScienceInfoTest : public StateTest {
protected:
    TestTables tables{
        R"(<Group id="science"><ItemSpec id="700100" tab="1" position="2;6" relation="3;4"/><ItemSpec id="700200"/></Group>)",
        ""};
    // A reference to the shared state, so the conditions checked below see the levels set here.
    ScienceInfo& science = state().scienceInfo;
};

TEST_F(ScienceInfoTest, TheServersLevelsJoinTheTree) {
    science.initSelf();
    ASSERT_EQ(science.infos.size(), 2u);
    // The table's "2;6" comes out in reverse order.
    EXPECT_EQ(science.infos[700100].getPositionIndex(), (std::vector{6, 2}));

    // The order of the list matters. Science 5 isn't in the table and is skipped, level -3 is
    // raised to 0, and the entry without an id ends the reading, so 700200 never gets its level 4.
    science.initScienceState(listOf({recordOf({{"itemId", "5"}, {"level", "1"}}),
                                     recordOf({{"itemId", "700100"}, {"level", "-3"}, {"max_lv", "10"}, {"cd", "5000000000000"}}),
                                     recordOf({{"level", "1"}}), recordOf({{"itemId", "700200"}, {"level", "4"}})}));
    EXPECT_TRUE(science.serverLoaded);
    EXPECT_EQ(science.infos.size(), 2u);  // what the table does not know is left out
    EXPECT_EQ(science.infos[700100].level, 0);
    EXPECT_EQ(science.infos[700100].cd, state().changeTime(5'000'000'000));
    EXPECT_EQ(science.infos[700200].level, -1);  // a broken entry ends the list
}

TEST_F(ScienceInfoTest, NeedsResearchAndBuildings) {
    science.infos[700100].level = 5;
    auto& academy = state().imperialInfo[411000001];
    academy.type = BuildingType::Research;
    academy.level = 9;
    academy.state = BuildingState::Idle;
    struct Case {
        const char *research, *buildings;
        int missing;
        bool canResearch;
    };
    // A condition is an id with the level at its end: 700105 asks for level 5 of 700100, and
    // 411010 for level 10 of building 411. The academy has level 9, so 411009 passes. Sciences are
    // split by semicolons, buildings by bars, and all must be met. The count of missing conditions
    // covers sciences alone; a missing building shows only in CanResearch.
    const Case cases[] = {{"", "", 0, true},        {"700105", "411009", 0, true},
                          {"700106", "", 1, false}, {"700105;700301", "", 1, false},
                          {"", "411010", 0, false}, {"", "411001|400001", 0, false}};
    for (auto& [research, buildings, missing, canResearch] : cases) {
        SCOPED_TRACE(std::string(research) + " " + buildings);
        ScienceItemInfo item;
        item.initItemInfo(recordOf({{"science_condition", research}, {"building_condition", buildings}}));
        EXPECT_EQ(item.getCondition(), missing);
        EXPECT_EQ(item.CanResearch(), canResearch);
    }
}

using AllianceScienceInfoTest = StateTest;

TEST_F(AllianceScienceInfoTest, NewsOfProgressLeaveWhatAGiftCosts) {
    AllianceScienceInfo science;
    science.SetInfoFromServer(recordOf({{"lowNum", "100"}, {"para2", "5"}, {"finishTime", "5000000000000"}}), false);
    // Short news carry the progress but no price, so lowNum and the finish time must stay. The
    // bonus is kept as text, which preserves the 7.5.
    science.UpdatePushInfo(recordOf({{"para1", "50"}, {"para2", "7.5"}}));
    EXPECT_EQ(science.lowNum, 100);
    EXPECT_EQ(science.para2, "7.5");
    EXPECT_EQ(science.finishTime, state().changeTime(5'000'000'000));

    // With true as the second argument, the bonus that the record doesn't name stays.
    science.SetInfoFromServer(recordOf({{"lowNum", "200"}}), true);
    EXPECT_EQ(science.lowNum, 200);
    EXPECT_EQ(science.para2, "7.5");
}

TEST_F(AllianceScienceInfoTest, TheAlliancesBonusesFollowTheNews) {
    for (int id : {1, 2}) academy().allianceScienceMap[id].scienceId = id;
    auto& effects = academy().allianceEffectMap;
    // Bonuses of the same effect add up across sciences: 5 and 1 make 6 for effect 50. When the
    // first science rises to 7.5 its old share is replaced, which gives 8.5, not 13.5.
    academy().pushUpdateAllInfo(recordOf({{"scienceId", 1}, {"para1", "50;53"}, {"para2", "5"}}));
    academy().pushUpdateAllInfo(recordOf({{"scienceId", 2}, {"para1", "50"}, {"para2", "1"}}));
    EXPECT_EQ(effects, (std::map<int, float>{{50, 6.f}, {53, 5.f}}));
    academy().endDonate(recordOf({{"scienceId", 1}, {"para1", "50;53"}, {"para2", "7.5"}}));
    EXPECT_EQ(effects, (std::map<int, float>{{50, 8.5f}, {53, 7.5f}}));
}

}  // namespace
